/*
 * Checks features that load after the app has started, against a sandbox server with real logins.
 * One test covers the login event that such a feature missed, the other a command given too early.
 * Both build a LateFeatures from small fake features and wait for start.
 */
import type { Sandbox } from '@sandbox/server'
import { lateSlot, startLateFeatures } from '@/base/hook'
import { onLogin } from '@/base/lifecycle'
import { session } from '@/core/session'
import { loginStore } from '@/session/login/loginStore'
import { openServer, password, settled } from '@/session/test/server'
import { LateFeatures } from './LateFeatures'

jest.mock('@/platform/secureStorage')

let sandbox: Sandbox
beforeAll(async () => {
  jest.spyOn(console, 'warn').mockImplementation()
  sandbox = await openServer()
})
afterAll(async () => {
  await settled()
  await sandbox.close()
})

test('a feature that starts after the login gets it, unless the customer has logged out since', async () => {
  const heard: unknown[] = []
  const feature = async () => ({ start: () => onLogin.add((login) => heard.push(login)) })
  await loginStore.login('alex', password)
  await new LateFeatures({ feature }).start()
  expect(heard).toEqual([{ restored: false }])

  await session.end('suspended')
  // A new instance is needed, as the first has started its feature and would do nothing more. The
  // count stays at one because the ended session is not announced to the new listener.
  await new LateFeatures({ feature }).start()
  expect(heard).toHaveLength(1)
})

test('a command given before its feature has loaded runs once it has, even if the first load fails', async () => {
  const [fallback, opened, other] = [jest.fn(), jest.fn(), jest.fn()]
  const open = lateSlot<[tab: string]>(fallback)
  // The first load is rejected and the next one fills the slot. The command must then arrive once
  // with its argument, without the fallback, and the other feature must not start twice over the
  // retry.
  const flaky = jest.fn(async () => ({ start: () => open.fill(opened) })).mockRejectedValueOnce(new Error('offline'))
  const features = new LateFeatures({ flaky, other: async () => ({ start: other }) })
  startLateFeatures.fill(features.start)

  open('settled')
  await features.start()
  expect([opened.mock.calls, fallback.mock.calls, other.mock.calls]).toEqual([[['settled']], [], [[]]])
})
