/** What the app posts to the relay. */
export interface RelayCommand {
  stopAutoplay: object
}

/**
 * Runs in an aggregator's page, whose game is in an inner frame. It passes the game's window messages to the app and
 * the app's commands back. Only the page itself and its own frames are heard and answered, whichever host the game is on.
 * A browser can't inject it, so there the page has to include it.
 */
export const INJECTED_JAVASCRIPT_WEBVIEW = `(() => {
  if (window.stopAutoplay) return
  let game
  const send = (command) => command && game && game.postMessage(command, '*')

  addEventListener('message', ({ data, source }) => {
    if (source !== window && !Array.from(window).includes(source)) return
    game = source
    if (data && data.event === 'EVO:APPLICATION_READY') send({ command: 'EVO:EVENT_SUBSCRIBE', event: 'EVO:GAME_LIFECYCLE' })
    else appBridge.post(data)
  })
  window.stopAutoplay = send
  appBridge.onMessage((message) => message && send(message.stopAutoplay))
})();`
