import { autorun, runInAction } from 'mobx'
import { core } from '@/core'
import { takeServerDate } from '@/core/serverTime'
import { sessionInputs } from '@/core/session'
import { setCustomer } from '@/core/test/setCustomer'
import { accountStore } from '@/session/account/accountStore'
import { fakeServer } from '@/test/fakeServer'
import { SessionTimerPM } from './SessionTimerPM'

// The device's clock is an hour slow.
let now = 1_000_000_000
const serverTime = () => now + 3_600_000
const shown: string[] = []

/** Advances the core's ticker. */
function pass(seconds: number): string | undefined {
  now += seconds * 1000
  runInAction(() => (core.ticker._elapsedTime += 1))
  return shown.at(-1)
}

function keepAlive(seconds: number): string | undefined {
  runInAction(() => Object.assign(accountStore, { keepAliveSessionTime: seconds, keepAliveRepliedAt: now }))
  return shown.at(-1)
}

test('counts from the login, then from each server value, across pauses and sessions', () => {
  fakeServer()
  jest.spyOn(Date, 'now').mockImplementation(() => now)
  takeServerDate(new Date(serverTime()).toUTCString())
  const timer = new SessionTimerPM()
  autorun(() => shown.push(timer.formatedSeconds))
  expect(shown).toEqual(['00:00:00'])

  setCustomer({ loginTime: serverTime() - 3_724_100 })
  expect(shown.at(-1)).toBe('01:02:05')
  expect([keepAlive(125), pass(1), pass(1)]).toEqual(['00:02:05', '00:02:06', '00:02:07'])
  expect([keepAlive(120), pass(1)]).toEqual(['00:02:00', '00:02:01'])
  // The app was suspended.
  expect(pass(3600)).toBe('01:02:01')

  keepAlive(0)
  setCustomer(null)
  expect(shown.at(-1)).toBe('00:00:00')
  setCustomer({ loginTime: serverTime() })
  expect([pass(2), keepAlive(360_000)]).toEqual(['00:00:02', '100:00:00'])
})

test('goes on while no timer is on screen, as between the header and a game', async () => {
  setCustomer({ loginTime: serverTime() })
  sessionInputs.keepAlive = async () => ({ sessionTimeMillis: 125_900 })
  await accountStore.callKeepAlive()
  const timer = new SessionTimerPM()
  const show = () => autorun(() => shown.push(timer.formatedSeconds))
  const leave = show()
  expect(shown.at(-1)).toBe('00:02:05')
  leave()
  pass(7)
  show()
  expect(shown.at(-1)).toBe('00:02:12')
})
