import { journey } from './harness/journey'

journey(
  "a game's page has the provider's scoreboard with the customer's stream, the market tables, a footer and a way back",
  async (phone) => {
    const game = [...phone.sandbox.world.sports.events.values()].find(
      ({ competition, record }) => competition.rules.code === 'SOCCER' && record.state === 'INPLAY',
    )!
    for (const name of ['OverUnder', 'GoalScorer', 'CorrectScore'])
      await phone.control('settings', { name: `events.markets.custom${name}Market`, value: 'true' })
    await phone.launch('alex')
    const { Globals } = await import('@/base/Globals')
    Globals.navigate('DETAILED_EVENT_VIEW', { eventId: game.record.id })
    await phone.webView.press('Watch live')
    await phone.see('Correct Score')

    await phone.press('HOUSE RULES')
    await phone.gone('Correct Score')
    Globals.goBack()
    await phone.press('Back')
    await phone.see('Next Big Games')
  },
  { world: { profile: 'extras' } },
)

journey(
  'a page that was opened offline comes by itself, although the first request after that fails',
  async (phone) => {
    await phone.launch()
    const { Globals } = await import('@/base/Globals')
    await phone.control('next', { request: 'cmsPage', status: 504, times: 2 })
    phone.system.setNetwork('none')
    Globals.navigate('CMS_SPORTS_VIEW', { route: '/sports/basketball', sport: 'basketball' })
    await phone.see('This page could not be loaded')
    phone.system.setNetwork('wifi')
    await phone.see('Pro Basketball')
  },
  { expected: /A load failed/ },
)

journey(
  'a page that a server error kept from loading comes by itself',
  async (phone) => {
    await phone.launch()
    const { Globals } = await import('@/base/Globals')
    await phone.control('next', { request: 'cmsPage', status: 502 })
    Globals.navigate('CMS_SPORTS_VIEW', { route: '/sports/basketball', sport: 'basketball' })
    await phone.see('This page could not be loaded')
    await phone.see('Pro Basketball')
  },
  { expected: /A load failed/ },
)

journey('what the operator switches off is gone when the customer returns after a while', async (phone) => {
  await phone.launch()
  await phone.see('In-Game')
  await phone.control('settings', { name: 'sportMenu.inPlay', value: 'false' })
  phone.system.setAppState('background')
  const { now } = Date
  Date.now = () => now() + 11_000
  phone.system.setAppState('active')
  Date.now = now
  await phone.gone('In-Game')
})

journey(
  'a phone that changes to mobile data, or to a network without a name, opens its streams anew',
  async (phone) => {
    await phone.launch('alex')
    const { sportWS, accountWS } = (await import('@/core')).core
    const streams = [sportWS.socket, accountWS.socket]
    const areOpen = () => streams.every(({ isOpen }) => isOpen)
    for (const type of ['cellular', 'unknown'] as const) {
      await phone.until(areOpen)
      phone.system.setNetwork(type)
      expect(streams.map(({ isOpen }) => isOpen)).toEqual([false, false])
    }
    await phone.until(areOpen)
  },
)

journey(
  'the connection comes back a second after the customer, who sees no load error',
  async (phone) => {
    await phone.launch('alex')
    const [{ Globals }, { core }] = await Promise.all([import('@/base/Globals'), import('@/core')])
    Globals.navigate('SPORT_TRANSACTIONS')
    await phone.press('Withdrawal', 'tab')
    await phone.find('button', /^Cancel the withdrawal/)
    phone.system.setAppState('background')
    // As after ten seconds there.
    core.sportWS.socket.stop()

    const { fetch, WebSocket } = globalThis
    globalThis.fetch = () => Promise.reject(new TypeError('Network request failed'))
    globalThis.WebSocket = class extends WebSocket {
      constructor() {
        super('ws://localhost:9')
      }
    } as typeof WebSocket
    phone.system.setAppState('active')
    const errors = () => phone.screen.queryAll(({ props }) => props.testID === 'error-state').map(phone.textOf)
    const end = Date.now() + 1000
    await phone.until(() => errors().length || Date.now() > end)
    Object.assign(globalThis, { fetch, WebSocket })
    await phone.until(() => errors().length || core.sportWS.isConnected())
    expect(errors()).toEqual([])
  },
  { expected: /No connection|could not be restored/ },
)
