// Renders the sandbox's CMS images and video in a real browser, into sandbox/files. Run it after a change here: node
// scripts/pictures.mjs [part of a name]
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { chromium } from 'playwright-core'
import { iconPaths } from '../src/ui/icons/iconPaths.ts'
import { findChromium } from './chromium.mjs'

const root = join(import.meta.dirname, '..')
const folder = join(root, 'sandbox/files')
/**
 * The font goes into the style as base64, so the page has no file to fetch for it.
 */
const font = readFileSync(join(root, 'src/ui/theme/fonts/inter-latin.woff2')).toString('base64')
const style = `@font-face { font-family: Inter; font-weight: 100 900; src: url(data:font/woff2;base64,${font}) }
  body { margin: 0 } svg { display: block } text { font-family: Inter; font-feature-settings: "tnum" }`

/** Wide banners have an 8-point side margin, like the app's cards. */
const banner = { width: 390, height: 156, margin: 8 }
const tile = { width: 256, height: 144, margin: 0 }

/** Headlines are in the image only where the screen does not show them as text. */
const pictures = {
  'welcome-offer': [banner, 'football', ['New customers', 'Bet $10, get a', '$50 free bet', '21+. Terms apply.']],
  'daily-treble': [
    banner,
    'basketball',
    ['The daily treble', 'Three favorites,', 'one tap', 'Straight to your betslip.'],
  ],
  'live-betting': [banner, 'hockey', ['In-Game', 'Bet on every', 'play as it comes', 'Live prices, all day long.']],
  'new-games': [banner, 'slots', ['New this week', 'Fresh reels', 'in the casino', '21+. Play within your limits.']],
  'live-tables': [banner, 'roulette', ['Live casino', 'Real dealers,', 'real tables', 'Take a seat any time.']],
  'welcome-bonus': [banner, 'football'],
  'free-bet': [banner, 'ticket'],
  'parlay-boost': [banner, 'basketball'],
  'parlay-insurance': [banner, 'shield-check'],
  'deposit-bonus': [banner, 'gift'],
  'casino-bonus': [banner, 'cards'],
  'free-spins': [banner, 'slots'],
  'league-football': [tile, 'football'],
  'league-basketball': [tile, 'basketball'],
  'league-hockey': [tile, 'hockey'],
  'league-baseball': [tile, 'baseball'],
}

/**
 * Returns the SVG of one picture. The margin is taken off left, right and top but not the bottom,
 * so a 390 by 156 banner holds a card of 374 by 148 that reaches the lower edge.
 */
function draw([{ width, height, margin }, icon, texts = []]) {
  const w = width - 2 * margin
  const h = height - margin
  // Beside texts the icon moves right: on a banner its centre is at 304 and its size 92. Without
  // texts it is centred at 187, and its size follows the height, about 92 on a banner and 89 on a
  // tile.
  const middle = texts.length ? w - 70 : w / 2
  const size = texts.length ? 92 : h * 0.62
  // Thirteen slanted lines, 20 apart, grow from 1 to 6.4 in width and from 0.05 to 0.47 in opacity
  // towards the right. They start and end outside the card, whose clip path cuts them off.
  const rays = Array.from({ length: 13 }, (_, i) => {
    const x = middle - 105 + i * 20
    return `<path d="M${x} ${h + 10}L${x + 100} -10" stroke-width="${1 + i * 0.45}" opacity="${0.05 + i * 0.035}"/>`
  }).join('')
  // Texts that are not given become empty strings, so the text elements below stay in place and
  // draw nothing. The ampersand is escaped because the texts go straight into markup.
  const [eyebrow = '', first = '', second = '', note = ''] = texts.map((text) => text.replace('&', '&amp;'))
  // With texts, the mask keeps the rays hidden over the left half, where the headline stands. The
  // icon is drawn twice: a broad dark stroke first, then a thin bright line on top, so that it
  // stands out from the rays. Dividing by 24 scales the icon's 24-unit grid to `size`.
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">
    <defs>
      <linearGradient id="ground" x1="0" y1="0" x2="1" y2="1"><stop offset="0" stop-color="#17140e"/><stop offset=".55" stop-color="#2a2214"/><stop offset="1" stop-color="#5f4a1f"/></linearGradient>
      <radialGradient id="light"><stop offset="0" stop-color="#d9bd7d" stop-opacity=".34"/><stop offset="1" stop-color="#d9bd7d" stop-opacity="0"/></radialGradient>
      <linearGradient id="line" x1="0" y1="0" x2="1" y2="1"><stop offset="0" stop-color="#fff3d0"/><stop offset="1" stop-color="#d9bd7d"/></linearGradient>
      <linearGradient id="fade"><stop offset="${texts.length ? 0.5 : 0}" stop-color="#000"/><stop offset="1" stop-color="#fff"/></linearGradient>
      <mask id="right"><rect width="${w}" height="${h}" fill="url(#fade)"/></mask>
      <clipPath id="card"><rect width="${w}" height="${h}" rx="${margin ? 6 : 10}"/></clipPath>
    </defs>
    <g transform="translate(${margin} ${margin})" clip-path="url(#card)">
      <rect width="${w}" height="${h}" fill="url(#ground)"/>
      <g stroke="#d9bd7d" fill="none" mask="url(#right)">${rays}</g>
      <circle cx="${middle}" cy="${h / 2}" r="${size * 0.95}" fill="url(#light)"/>
      <g transform="translate(${middle - size / 2} ${(h - size) / 2}) scale(${size / 24})" stroke-linecap="round" stroke-linejoin="round">
        <path d="${iconPaths[icon]}" fill="#17140e" fill-opacity=".55" stroke="#17140e" stroke-width="2.4"/>
        <path d="${iconPaths[icon]}" fill="none" stroke="url(#line)" stroke-width="1.15"/>
      </g>
      <text x="16" y="32" fill="#d9bd7d" font-size="12" font-weight="600" letter-spacing=".8">${eyebrow.toUpperCase()}</text>
      <g fill="#fff" font-size="25" font-weight="800" letter-spacing="-.4"><text x="16" y="64">${first}</text><text x="16" y="93">${second}</text></g>
      <text x="16" y="122" fill="#e2d8c2" font-size="12.5">${note}</text>
    </g></svg>`
}

/**
 * Draws the pictures whose name contains `wanted`: 'free' gives free-bet and free-spins, and an
 * empty string gives them all.
 */
async function drawPictures(browser, wanted) {
  mkdirSync(join(folder, 'images'), { recursive: true })
  for (const [name, picture] of Object.entries(pictures)) {
    if (!name.includes(wanted)) continue
    const [{ width, height }] = picture
    const page = await browser.newPage({ viewport: { width, height } })
    await page.setContent(`<style>${style}</style>${draw(picture)}`)
    // Without this wait, the screenshot could show the texts in a fallback font.
    await page.evaluate(() => document.fonts.ready)
    const screen = await page.context().newCDPSession(page)
    // Makes the page's own background transparent. Otherwise the margin and the area outside the
    // rounded corners would come out white.
    await screen.send('Emulation.setDefaultBackgroundColorOverride', { color: { r: 0, g: 0, b: 0, a: 0 } })
    // This session does not inherit the page's scale factor. Phones have up to three pixels a point.
    const clip = { x: 0, y: 0, width, height, scale: 3 }
    // At scale 3 a banner of 390 by 156 points becomes an image of 1170 by 468 pixels.
    const { data } = await screen.send('Page.captureScreenshot', { format: 'webp', quality: 80, clip })
    writeFileSync(join(folder, 'images', `${name}.webp`), Buffer.from(data, 'base64'))
    await page.close()
  }
}

const slides = [
  ['Play for fun,', 'within your limits.'],
  ['Set a deposit limit', 'before you start.'],
  ['Lost track of time?', 'Take a break.'],
  ['Someone to talk to,', 'day and night:', '1-800-522-4700'],
]

/** Records the slides in real time, so it takes as long as the clip. */
async function recordClip(browser) {
  const page = await browser.newPage()
  // A browser loads a font only once something on the page uses it, and drawing on a canvas does
  // not wait for that. The paragraph starts the load, and `document.fonts.ready` below waits for
  // it.
  await page.setContent(`<style>${style}</style><p style="font-family: Inter">.</p>`)
  // The function runs inside the browser and can't see this module's variables, so the slides are
  // passed in as `texts`.
  const clip = await page.evaluate(async (texts) => {
    await document.fonts.ready
    const slideLasts = 2600
    const canvas = Object.assign(document.createElement('canvas'), { width: 640, height: 360 })
    const pen = canvas.getContext('2d')
    const background = pen.createLinearGradient(0, 0, 640, 360)
    for (const [at, colour] of [
      [0, '#17140e'],
      [0.6, '#2a2214'],
      [1, '#5f4a1f'],
    ])
      background.addColorStop(at, colour)
    const recorder = new MediaRecorder(canvas.captureStream(25), {
      mimeType: 'video/mp4;codecs=avc1.42E01E',
      videoBitsPerSecond: 400_000,
    })
    const parts = []
    recorder.ondataavailable = ({ data }) => parts.push(data)
    const started = performance.now()
    const frame = () => {
      const time = performance.now() - started
      // The clock chooses the slide: at 6000 ms the index is 2, the third slide. After 10400 ms (4
      // slides of 2600) there is none, which stops the recorder and ends the loop.
      const lines = texts[Math.floor(time / slideLasts)]
      if (!lines) return recorder.stop()
      const moment = time % slideLasts
      pen.globalAlpha = 1
      pen.fillStyle = background
      pen.fillRect(0, 0, 640, 360)
      pen.fillStyle = '#ac8c47'
      // The progress bar along the lower edge: halfway through, at 5200 ms, it is 320 of 640 wide.
      pen.fillRect(0, 354, (640 * time) / (texts.length * slideLasts), 6)
      // Fades the text in over the first 350 ms of a slide and out over the last 350. At 175 ms
      // and at 2425 ms the opacity is 0.5. The background and the bar are painted before this, at
      // full opacity.
      pen.globalAlpha = Math.max(0, Math.min(1, moment / 350, (slideLasts - moment) / 350))
      pen.textAlign = 'center'
      for (const [i, line] of lines.entries()) {
        pen.font = `${i ? 700 : 500} 38px Inter`
        pen.fillStyle = i ? '#fff' : '#d9bd7d'
        // Lines are 52 apart and centred on 200: two lines stand at 174 and 226, three at 148, 200
        // and 252.
        pen.fillText(line, 320, 200 - (lines.length - 1) * 26 + i * 52)
      }
      requestAnimationFrame(frame)
    }
    recorder.start()
    frame()
    // The recorder hands over its last data before it fires `stop`, so `parts` is complete from
    // here on.
    await new Promise((resolve) => (recorder.onstop = resolve))
    const bytes = new Uint8Array(await new Blob(parts).arrayBuffer())
    // The result must reach Node as a serializable value, so each byte becomes one character from
    // 0 to 255. Reading the string as latin1 there restores the same bytes.
    return Array.from(bytes, (byte) => String.fromCharCode(byte)).join('')
  }, slides)
  writeFileSync(join(folder, 'safer-gambling.mp4'), Buffer.from(clip, 'latin1'))
}

const browser = await chromium.launch({ executablePath: findChromium() })
const wanted = process.argv[2] ?? ''
await drawPictures(browser, wanted)
// The clip follows the same filter: 'safer' records it and draws no picture, while 'football'
// draws a picture and skips the clip.
if ('safer-gambling'.includes(wanted)) await recordClip(browser)
await browser.close()
