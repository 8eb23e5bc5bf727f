/*
 * Serves a scoreboard page as HTML and the JSON that the page polls for. The GET handler decides
 * from the licence and the match id whether the page carries an error marker, and writes the
 * result into its script. That script then posts the match id to the second service every two
 * seconds and fills in sides, score and status. A token arrives separately through the SIR
 * function, and the second service compares it with the open sessions to decide whether the stream
 * button appears.
 */
import { html } from '@sandbox/http/Content'
import { bridgeScriptTag } from '@sandbox/http/framedPage'
import { number, text } from '@sandbox/http/parameters'
import { service, type Service } from '@sandbox/http/service'
import { scoreboardLicence } from '@sandbox/world/ClientSettings'
import type { World } from '@sandbox/world/World'
import { scriptLiteral } from '@/core/wire/pageBridge'

const style = `
  body { margin: 0; height: 100vh; color: #fff; background: #000; font: 600 15px system-ui, sans-serif }
  .sr-widget-1 { height: 100%; display: grid; grid-template-rows: auto 1fr; text-align: center }
  header { padding: 12px; display: grid; grid-template-columns: 1fr auto 1fr; gap: 4px 12px; align-items: center }
  #score { font-size: 28px; font-variant-numeric: tabular-nums }
  #status { grid-column: 1 / -1; color: #d9bd7d; font-size: 13px }
  .pitch { margin: 0 8px 8px; display: grid; place-items: center; border: 2px solid #fff5; border-radius: 6px;
    background: repeating-linear-gradient(90deg, #1d4a2a 0 10%, #1a4226 10% 20%) }
  button { min-height: 44px; padding: 0 16px; border: 0; border-radius: 6px; background: #ac8c47; font: inherit }
`

/**
 * Runs in the browser and reads matchId, errorClass and appBridge, so the page has to define those
 * before it. With an error class it does not start polling. A failed or refused request leaves the
 * last values on screen until the next round.
 */
const script = `
  const text = (id, value) => (document.getElementById(id).textContent = value)
  const mark = (className) => document.body.append(Object.assign(document.createElement('div'), { className }))
  let jwt = ''
  async function refresh() {
    const reply = await fetch('/brs/match', {
      method: 'POST', headers: { 'content-type': 'application/json' }, body: JSON.stringify({ id: matchId, jwt }),
    }).catch(() => undefined)
    if (!reply || !reply.ok) return
    const match = await reply.json()
    for (const name of ['sideA', 'sideB', 'score', 'status']) text(name, match[name])
    document.getElementById('stream').hidden = !match.mayStream
  }
  window.SIR = (command, selector, options) => {
    if (command !== 'updateWidget' || !document.querySelector(selector)) return
    jwt = options.jwt
    refresh()
  }
  document.getElementById('stream').onclick = () => text('pitch-note', 'The sandbox has no video.')
  if (errorClass) mark(errorClass)
  else refresh(), setInterval(refresh, 2000)
  mark('sr-loader__container')
  // On a phone the app injects a script that does this.
  if (appBridge.inBrowser) {
    appBridge.onMessage((message) => message && message.sir && SIR(...message.sir))
    appBridge.post(String(Boolean(errorClass)))
  }
`

/**
 * An undefined id is ruled out explicitly, or it would equal the betradarId of a record that has
 * none.
 */
const matchOf = (world: World, id: number | undefined) =>
  [...world.sports.events.values()].find(({ record }) => id !== undefined && record.betradarId === id)?.record

/** The data provider's scoreboard widget, on a page of the operator's site. */
export const scoreboardServices: readonly Service[] = [
  service({
    name: 'scoreboardPage',
    at: 'GET root/brs.html',
    session: 'none',
    reads: { license: text, id: number },
    answer({ world, params: { license, id } }) {
      const isLicensed = license === scoreboardLicence
      // The licence goes first: a wrong one with an unknown id gives sr-error__license-center, a
      // right one with an unknown id gives sr-error__container.
      const errorClass = !isLicensed ? 'sr-error__license-center' : matchOf(world, id) ? '' : 'sr-error__container'
      return html(`<!doctype html><html lang="en"><meta charset="utf-8"><title>Scoreboard</title>
        <style>${style}</style><body><div class="sr-widget-1">
        <header><span id="sideA"></span><span id="score"></span><span id="sideB"></span><span id="status"></span></header>
        <div class="pitch"><div><button id="stream" hidden>Watch live</button><p id="pitch-note"></p></div></div></div>
        ${bridgeScriptTag}
        <script>const matchId = ${scriptLiteral(id ?? 0)}, errorClass = ${scriptLiteral(errorClass)}; ${script}</script>`)
    },
  }),
  service({
    name: 'scoreboardMatch',
    at: 'POST root/brs/match',
    session: 'none',
    reads: { id: number, jwt: text },
    answer({ world, params: { id, jwt } }) {
      // An unknown match falls back to an empty object, so the reply has blank sides, '– : –' and
      // 'Not started' instead of an error.
      const { name = '', scores } = matchOf(world, id) ?? {}
      // 'Reds @ Blues' and 'Reds v Blues' both give Reds and Blues; a name without such a
      // separator goes whole into sideA.
      const [sideA = '', sideB = ''] = name.split(/ [@v] /)
      return {
        sideA,
        sideB,
        score: scores ? `${scores.mainScore.A[0]} : ${scores.mainScore.B[0]}` : '– : –',
        status: scores?.status ?? 'Not started',
        mayStream: world.accounts.sessions.some((session) => session.jwt === jwt),
      }
    },
  }),
]
