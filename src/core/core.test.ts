import { autorun } from 'mobx'
import { core } from '@/core'
import { setCustomer } from '@/core/test/setCustomer'
import { startCore } from './test/fakeBackend'

const { analytics, config, utils } = core

test('values set before the start are kept, and the options fill the rest', async () => {
  expect([config.currency, config.priceFormat, core.sports.tree.getNodeUrl(1)]).toEqual(['', 'DECIMAL', ''])
  config.priceFormat = 'moneyline'
  core.betslip.geolocationDetails = 'approved'
  await startCore()
  expect([config.currency, config.priceFormat, config.isDevUat]).toEqual(['USD', 'MONEYLINE', true])
  expect(core.betslip.geolocationDetails).toBe('approved')
  setCustomer({ accountBalance: { currency: 'EUR' } })
  expect([utils.currency('12.5'), utils.currency('', true), utils.currency(-3)]).toEqual(['€12.50', '€', '-€3.00'])
})

test('the app may write inside or outside an action', () => {
  const warn = jest.spyOn(console, 'warn')
  const seen: unknown[] = []
  const { betslip, cms, global } = core
  const stop = autorun(() =>
    seen.push([config.session, global.backgrounded, cms.page, cms.cache.home, betslip.isGeoUpdateInProgress]),
  )
  setCustomer({})
  global.backgrounded = true
  betslip.isGeoUpdateInProgress = true
  cms.page = undefined
  expect(seen.at(-1)).toEqual(['token', true, undefined, undefined, true])
  expect(warn).not.toHaveBeenCalled()
  stop()
})

test.each([
  [{ Error: { code: 'NOT_LOGGED_IN' } }, true, true],
  [{ Response: { body: { Error: { code: 'NOT_LOGGED_IN' } } } }, true, false],
  [{ Response: { status: { Error: 'x' } } }, false, true],
  [{ error: 'x', errType: 'x', details: 'x', status: 'ERROR' }, false, false],
  ['text', false, false],
  [null, false, false],
])('%j', (body, isNotLoggedIn, hasError) => {
  expect([core.isNotLoggedIn(body), core.hasError(body)]).toEqual([isNotLoggedIn, hasError])
})

test('a failing tracker stops no other, and only navigation reaches trackNav', async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => undefined)
  const heard: unknown[] = []
  const provider = (name: string, enabled: unknown, fails = false) => ({
    name,
    enabled,
    trackNavigation: name === 'b',
    init: async () => {
      heard.push(`init ${name}`)
      if (fails) throw new Error('no key')
      return true
    },
    track(event: string, data?: object) {
      if (fails) throw new Error('no network')
      heard.push([name, event, data])
    },
    trackNav: (screen: string) => heard.push([name, screen]),
  })
  await analytics.start(true, 'NATIVE', async () => [provider('a', 1, true), provider('b', {}), provider('c', 0)])
  analytics.track(analytics.actions.sportClicked, { amount: 1 })
  analytics.track(analytics.actions.navigate, {}, 'HOME')
  expect(heard).toEqual([
    'init a',
    'init b',
    ['b', 'sport_clicked_{SPORT}', { amount: 1 }],
    ['b', 'navigate', {}],
    ['b', 'HOME'],
  ])

  await analytics.start(false, 'NATIVE', async () => [provider('b', {})])
  analytics.track(analytics.actions.deposit)
  expect(heard.slice(5)).toEqual(['init b'])
})
