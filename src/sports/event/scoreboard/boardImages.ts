import type { ImageURISource } from 'react-native'
import { Globals } from '@/base/Globals'

const width = 390
const height = 160

/** A top-down field on a dark background. Fills the board at any width. */
function field(light: string, dark: string, lines: string): ImageURISource {
  const text = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" preserveAspectRatio="xMidYMid slice"><defs><linearGradient id="g" x1="0" y1="0" x2="1" y2="1"><stop offset="0" stop-color="${light}"/><stop offset="1" stop-color="${dark}"/></linearGradient></defs><rect width="${width}" height="${height}" fill="url(#g)"/><g fill="none" stroke="#fff" stroke-opacity=".32" stroke-width="2">${lines}</g></svg>`
  return { uri: `data:image/svg+xml,${encodeURIComponent(text)}` }
}

const fan = Array.from({ length: 15 }, (_, i) => `<path d="M${i * 60 - 225} 160L${i * 38 - 71} 0"/>`).join('')
const ends = (line: string) => `${line}<g transform="rotate(180 195 80)">${line}</g>`

const stands = [70, 110, 150, 190, 230].map((r) => `<ellipse cx="195" cy="160" rx="${r}" ry="${r * 0.6}"/>`).join('')

const general = field('#5f4a1f', '#17140e', fan)
const generalV2 = field('#39405c', '#111320', stands)

/** By sport code; other sports share a generic image. */
const pictures = new Map<string, ImageURISource | undefined>([
  ['AMERICAN_FOOTBALL', field('#245237', '#10241a', fan)],
  [
    'BASEBALL',
    field(
      '#2c5a2a',
      '#3a2a17',
      '<path d="M195 150L45 0M195 150L345 0"/><path d="M195 150l-52-52l52-52l52 52z"/><circle cx="195" cy="98" r="9"/><path d="M95 50a145 145 0 0 1 200 0"/>',
    ),
  ],
  [
    'ICE_HOCKEY',
    field(
      '#3c6d8c',
      '#14283a',
      `<path stroke="#ff8a80" d="M195 0V160"/><circle cx="195" cy="80" r="30"/>${ends('<path stroke="#9fd0ff" d="M130 0V160"/><circle cx="62" cy="38" r="20"/><circle cx="62" cy="122" r="20"/><path d="M22 0V160"/>')}`,
    ),
  ],
  [
    'SOCCER',
    field(
      '#2a6a3a',
      '#10281a',
      `<path d="M195 0V160"/><circle cx="195" cy="80" r="38"/>${ends('<path d="M0 22H66V138H0M0 52H26V108H0M66 60a26 26 0 0 1 0 40"/>')}`,
    ),
  ],
  [
    'TENNIS',
    field(
      '#2a5a86',
      '#123024',
      '<path d="M20 8H370V152H20zM20 28H370M20 132H370M108 28V132M282 28V132M108 80H282M195 0V160"/>',
    ),
  ],
  ['CRICKET', undefined],
])

export function boardImage(sport: string): ImageURISource | undefined {
  if (pictures.has(sport)) return pictures.get(sport)
  return Globals.Features('scoreBoard.bgImageV2') ? generalV2 : general
}
