/*
 * Builds the two HTML pages behind a game: the aggregator's page with its inner frame, and the
 * game that runs in it. The game page gets its starting values as literals in an inline script,
 * which then plays rounds by POST and updates the page itself. After a round it posts the
 * aggregator's own message to the parent window, and the parent can post back a command that stops
 * autoplay. Both sides depend on the protocols table, so a message changed there changes what the
 * parent must understand.
 */
import { html } from '@sandbox/http/Content'
import { bridgeScriptTag } from '@sandbox/http/framedPage'
import { escapeHtml } from '@sandbox/http/page'
import { stakes } from '@sandbox/world/casino/Casino'
import { imageUrlOf, type Game } from '@sandbox/world/casino/catalogue'
import { INJECTED_JAVASCRIPT_WEBVIEW } from '@/core/wire/gameRelay'
import { scriptLiteral } from '@/core/wire/pageBridge'

/**
 * Only the game's name is escaped here. Style and body go in as they stand, so callers escape
 * their own values. The bridge tag precedes the body because the aggregator's script reads
 * appBridge as soon as it runs.
 */
const documentOf = (game: Game, style: string, body: string) =>
  html(`<!doctype html><html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width,initial-scale=1">
<title>${escapeHtml(game.name)}</title><style>:root { color-scheme: dark } html, body { height: 100%; margin: 0; background: #000 } ${style}</style>
<body>${bridgeScriptTag}${body}</body></html>`)

/** The aggregator's page, which holds the game in an inner frame. */
export const aggregatorPage = (game: Game, frameUrl: string) =>
  documentOf(
    game,
    'iframe { display: block; width: 100%; height: 100%; border: 0 }',
    `<script>if (appBridge.inBrowser) ${INJECTED_JAVASCRIPT_WEBVIEW}</script><iframe title="Game" src="${escapeHtml(frameUrl)}"></iframe>`,
  )

/**
 * The wheel's backgrounds are stacked with the first on top: the hub and its ring, transparent
 * from 49% outwards, then one green pocket of 15 degrees, then 24 pockets in turn dark and red, of
 * which the green one covers the first. The playing class, which the script sets during a round,
 * starts the animations. The reels clip their overflow, since the rolling pictures move 30% up and
 * down.
 */
const style = ({ palette: { sky } }: Game) => `
  * { box-sizing: border-box }
  body { display: grid; gap: 20px; align-content: safe center; justify-items: center; padding: 16px; color: #fff; text-align: center;
    font: 14px/1.4 system-ui, sans-serif; font-variant-numeric: tabular-nums; background: linear-gradient(#0009, #000b), linear-gradient(${sky[0]}, ${sky[1]}) }
  main, form { display: grid; gap: 12px; justify-items: center; width: 100%; max-width: 420px }
  h1 { margin: 0; color: #ffd566; font-size: 28px; line-height: 1.1 } p { margin: 0 } a { color: #ffd566; padding: 12px }
  #result { min-height: 28px; font-size: 20px; font-weight: 700 }
  .reels { display: grid; grid-template-columns: repeat(3, 1fr); gap: 6px; width: 100%; padding: 8px; border: 3px solid #d9bd7d; border-radius: 16px; background: #000; overflow: hidden }
  .reels img { width: 100%; aspect-ratio: .8; object-fit: cover; border-radius: 8px }
  .wheel { width: min(64vw, 52vh); aspect-ratio: 1; border: 6px solid #d9bd7d; border-radius: 50%;
    background: radial-gradient(#ffd566 12%, #4a2a17 13% 44%, #d9bd7d 45% 48%, #0000 49%), conic-gradient(#1f9d55 15deg, #0000 0), repeating-conic-gradient(#17130f 0 15deg, #d7263d 0 30deg) }
  .playing img { animation: roll .16s linear infinite } .playing .wheel { animation: turn .5s linear infinite }
  @keyframes roll { from { transform: translateY(-30%); filter: blur(4px) } to { transform: translateY(30%); filter: blur(4px) } }
  @keyframes turn { to { transform: rotate(1turn) } }
  .row { display: flex; gap: 8px; width: 100%; align-items: center; justify-content: space-between }
  button, select { min-height: 48px; padding: 0 12px; border: 1px solid #d9bd7d; border-radius: 6px; background: #17130f; color: #fff; font: 700 16px system-ui }
  button { flex: 1; width: 100% } button:disabled { opacity: .6 } #spin, [aria-pressed=true] { background: #d9bd7d; color: #000 }
  @media (orientation: landscape) { body { grid-template-columns: 3fr 2fr; align-items: center; gap: 24px } }
  @media (prefers-reduced-motion) { .playing * { animation: none !important } }`

/** What each aggregator's games tell their page, and the command that stops their autoplay. */
const protocols: Record<string, { roundEnded: object; stop?: object; lifecycle?: boolean }> = {
  OGS: { roundEnded: { gcmevent: 'gameAnimationComplete' } },
  PARIPLAY: { roundEnded: { type: 'roundEnded' }, stop: { type: 'stopAutobet' } },
  EVOLUTION: {
    roundEnded: { event: 'EVO:GAME_LIFECYCLE', interruptAllowed: true },
    stop: { command: 'EVO:STOP_AUTOPLAY' },
    lifecycle: true,
  },
}

/**
 * Runs in the browser and expects isReal, token, symbols, protocol, playUrl and balance from the
 * wrapper in gamePage. A failed request becomes an empty object, so its missing win ends autoplay.
 * Real play takes the balance from the reply; a demo reckons it: 1000 - 100 + 250 = 1150. A win
 * shows one symbol on all reels, otherwise successive ones: from 4 of 5 symbols come 4, 0, 1.
 * Lifecycle games post no round messages until the parent subscribes. The stop command is compared
 * as JSON, so its key order counts. Autoplay is checked again after 600 ms, so a stop during that
 * wait still works.
 */
const script = `
  const $ = (id) => document.getElementById(id)
  const money = (cents) => (isReal ? '$' : '') + (cents / 100).toFixed(2)
  let isPlaying = false, isAutoplay = false, isHeard = !protocol.lifecycle
  const post = (message) => message && parent.postMessage(message, location.origin)
  const spinsText = (left) => (left === undefined ? '' : '. Free spins left: ' + left)
  const setAutoplay = (isOn) => $('autoplay').setAttribute('aria-pressed', (isAutoplay = isOn))
  const showBalance = () => ($('balance').textContent = (isReal ? 'Balance ' : 'Fun credits ') + money(balance))
  const setPlaying = (isOn) => {
    isPlaying = $('spin').disabled = $('big').disabled = isOn
    document.body.classList.toggle('playing', isOn)
  }

  async function play(big) {
    if (isPlaying) return
    setPlaying(true)
    $('result').textContent = ''
    if (isHeard && protocol.lifecycle) post({ ...protocol.roundEnded, interruptAllowed: false })
    const stake = Number($('stake').value)
    const round = await fetch(playUrl, { method: 'POST', headers: { 'content-type': 'application/json' }, body: JSON.stringify({ token, stake, big }) })
      .then((reply) => reply.json())
      .catch(() => ({}))
    await new Promise((resolve) => setTimeout(resolve, big ? 1500 : 700))
    if (round.win === undefined) {
      setAutoplay(false)
      $('result').textContent = round.details || 'No answer. Check your balance before you play on.'
    } else {
      balance = isReal ? round.balance : balance - stake + round.win
      const first = Math.floor(Math.random() * symbols.length)
      document.querySelectorAll('.reels img').forEach((reel, i) => (reel.src = symbols[(first + (round.win ? 0 : i)) % symbols.length]))
      $('result').textContent = (round.win ? 'You win ' + money(round.win) : 'No win') + spinsText(round.spinsLeft)
      showBalance()
    }
    setPlaying(false)
    if (isHeard) post(protocol.roundEnded)
    setTimeout(() => isAutoplay && play(false), 600)
  }

  $('spin').onclick = () => play(false)
  $('big').onclick = () => play(true)
  $('autoplay').onclick = () => (setAutoplay(!isAutoplay), isAutoplay && play(false))
  addEventListener('message', ({ data, origin, source }) => {
    if (source !== parent || origin !== location.origin || !data) return
    if (data.command === 'EVO:EVENT_SUBSCRIBE') isHeard = true
    if (JSON.stringify(data) === JSON.stringify(protocol.stop)) setAutoplay(false)
  })
  // Repeated, because a phone injects its relay only once the page has loaded.
  const announce = () => isHeard || (post({ event: 'EVO:APPLICATION_READY' }), setTimeout(announce, 200))
  announce()
  showBalance()`

/**
 * The state when the page is built. Afterwards the script keeps the balance and takes the free
 * spins left from each reply.
 */
interface Table {
  /** The games whose pictures are the symbols on the reels. */
  symbols: readonly Game[]
  /** Empty for a demo. */
  token: string
  /** In cents. */
  balance: number
  /** Paid by a bonus, each at the lowest stake. */
  freeSpins: number
  /**
   * Start of the link to responsible gaming, without a slash at its end.
   */
  site: string
}

/** The game itself: three reels, or a wheel for table games. */
export function gamePage(game: Game, { symbols, token, balance, freeSpins, site }: Table) {
  const pictures = symbols.map((symbol) => imageUrlOf(symbol, '', 'square'))
  // The keys become the names of constants in the script, so renaming one means renaming it there
  // too. An aggregator without a protocol gets an empty one, and its games post nothing. The
  // balance is apart from these because the script reassigns it.
  const values = {
    isReal: token !== '',
    token,
    symbols: pictures,
    protocol: protocols[game.aggregator] ?? {},
    playUrl: `/games/rounds/${game.rgsGameId}`,
  }
  // Three reels at most, though the script draws from all the symbols.
  const reels = pictures.slice(0, 3).map((src) => `<img alt="" src="${src}">`)
  // The script comes last because it looks up the buttons at once. The form's onsubmit keeps a
  // press from reloading the page. Stakes are sent in cents and shown in units: 250 reads 2.50.
  return documentOf(
    game,
    style(game),
    `<main><h1>${escapeHtml(game.name)}</h1><p>${escapeHtml(game.provider)} · ${token ? 'Real play' : 'Demo play'}</p>
      ${game.kind === 'slots' ? `<div class="reels">${reels.join('')}</div>` : '<div class="wheel"></div>'}
      <p id="result" role="status">${freeSpins ? `${freeSpins} free spins` : ''}</p></main>
    <form onsubmit="return false"><div class="row"><b id="balance"></b>
      <label>Stake <select id="stake">${stakes.map((cents) => `<option value="${cents}">${(cents / 100).toFixed(2)}</option>`).join('')}</select></label></div>
      <button id="spin">Spin</button>
      <div class="row"><button id="autoplay" aria-pressed="false">Autoplay</button><button id="big">Big win</button></div>
      <a href="${escapeHtml(site)}/responsible-gaming">Responsible gaming</a></form>
    <script>(() => { const { ${Object.keys(values).join()} } = ${scriptLiteral(values)}; let balance = ${balance}; ${script} })()</script>`,
  )
}
