import { JSDOM } from 'jsdom'
import { INJECTED_JAVASCRIPT_WEBVIEW } from './gameRelay'

test('the relay hears and answers the game in its own frame, on whichever host that is, and no other window', () => {
  const { window } = new JSDOM('<iframe></iframe><iframe></iframe>', { runScripts: 'outside-only' })
  const appBridge = { post: jest.fn(), onMessage: jest.fn() }
  Object.assign(window, { appBridge })
  window.eval(INJECTED_JAVASCRIPT_WEBVIEW)
  const game = window.frames[0]!
  const answer = jest.spyOn(game, 'postMessage').mockImplementation()
  const hear = (source: Window | null, data: object) =>
    window.dispatchEvent(new window.MessageEvent('message', { data, source, origin: 'https://studio.example' }))

  hear(game, { event: 'EVO:APPLICATION_READY' })
  hear(game, { type: 'roundEnded' })
  hear(null, { type: 'forged' })
  appBridge.onMessage.mock.calls[0]![0]({ stopAutoplay: { type: 'stopAutobet' } })
  expect(appBridge.post.mock.calls).toEqual([[{ type: 'roundEnded' }]])
  expect(answer.mock.calls.map(([command]) => command)).toEqual([
    { command: 'EVO:EVENT_SUBSCRIBE', event: 'EVO:GAME_LIFECYCLE' },
    { type: 'stopAutobet' },
  ])
})
