import type { ImageURISource } from 'react-native'

/** Light and dark shade of each sport's playing surface. */
const backgrounds: Readonly<Record<string, readonly [light: string, dark: string]>> = {
  AMERICAN_FOOTBALL: ['#2b5c36', '#12301a'],
  BASEBALL: ['#6b4a26', '#2a3a1c'],
  BASKETBALL: ['#6a4020', '#331c0c'],
  BOXING: ['#5a2226', '#260d10'],
  CRICKET: ['#3d6130', '#1b3014'],
  GOLF: ['#33683a', '#14321a'],
  HORSE_RACING: ['#38602f', '#1a2f15'],
  ICE_HOCKEY: ['#2d5673', '#122b3d'],
  SOCCER: ['#2f6a34', '#143518'],
  TABLE_TENNIS: ['#1f5560', '#0d2a31'],
  TENNIS: ['#2b5680', '#122a44'],
}
const defaultBackground = ['#4a3d22', '#1f190d'] as const

const pictures = new Map<string, ImageURISource>()

/** Field lines in perspective, plus two across. */
const markings = [-150, -85, -20, 45, 110, 180, 245, 310, 375, 440]
  .map((foot) => `M${foot} 170L${145 + (foot - 145) * 0.45} 0`)
  .join('')

/** A subdued background image for a sport's events. Fills any frame. */
export function sportBackground(sport: string): ImageURISource {
  const known = pictures.get(sport)
  if (known) return known
  const [light, dark] = Object.hasOwn(backgrounds, sport) ? backgrounds[sport]! : defaultBackground
  const drawing =
    '<svg xmlns="http://www.w3.org/2000/svg" width="290" height="170" viewBox="0 0 290 170" preserveAspectRatio="xMidYMid slice">' +
    `<linearGradient id="g" x2="1" y2="1"><stop stop-color="${light}"/><stop offset="1" stop-color="${dark}"/></linearGradient>` +
    `<path fill="url(#g)" d="M0 0h290v170H0z"/><path stroke="#fff" stroke-opacity=".14" stroke-width="1.5" d="${markings}M0 28h290M0 118h290"/></svg>`
  const picture = { uri: `data:image/svg+xml,${encodeURIComponent(drawing)}` }
  pictures.set(sport, picture)
  return picture
}
