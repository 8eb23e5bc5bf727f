/*
 * Draws PNG pictures from a name alone, without an image library. `renderImage` takes size and
 * colour from the name and fills raw pixel rows, which `encodePng` compresses and wraps in chunks.
 * Where the name has no known colour, its checksum picks them, so the same name gives the same
 * picture.
 */
import { crc32, deflateSync } from 'node:zlib'

type Colour = readonly [red: number, green: number, blue: number]

const named: Record<string, Colour> = {
  gold: [172, 140, 71],
  green: [30, 92, 52],
  blue: [24, 74, 128],
  red: [150, 32, 44],
  brown: [96, 54, 24],
  purple: [84, 46, 122],
  teal: [16, 104, 98],
  grey: [78, 84, 92],
  dark: [28, 26, 20],
}
const colours = Object.values(named)
/**
 * Limits each side, and so the pixel buffer to about 7.7 MB.
 */
const largest = 1600

function chunk(type: string, data: Buffer) {
  // The checksum covers type and data, but the length counts the data alone.
  const body = Buffer.concat([Buffer.from(type, 'latin1'), data])
  const length = Buffer.alloc(4)
  length.writeUInt32BE(data.length)
  const sum = Buffer.alloc(4)
  sum.writeUInt32BE(crc32(body))
  return Buffer.concat([length, body, sum])
}

/** How much of a head and shoulders covers this point of the unit square, with a soft edge. */
function figureAt(x: number, y: number): number {
  // The larger of two circles' depths joins them into one shape. It is positive inside, and 80
  // makes the edge 1/80 of the square wide.
  const depth = Math.max(0.17 - Math.hypot(x - 0.5, y - 0.38), 0.36 - Math.hypot(x - 0.5, y - 0.98))
  return Math.min(1, Math.max(0, depth * 80))
}

/** A striped PNG in the size and colours given by its name ("hero-gold-640x320.png"); other names get defaults. */
export function renderImage(name: string, withFigure = false): Buffer {
  // Without a size in the name, both sides are 96.
  const [, w = '96', h = w] = /(\d{1,4})x(\d{1,4})/.exec(name) ?? []
  const [width, height] = [w, h].map((text) => Math.min(largest, Math.max(1, Number(text)))) as [number, number]
  const words = name.toLowerCase().split(/[^a-z]+/)
  const chance = crc32(name)
  const first = words.map((word) => (Object.hasOwn(named, word) ? named[word] : undefined)).find(Boolean)
  const one = first ?? (colours[chance % colours.length] as Colour)
  const two = colours[(chance >>> 8) % colours.length] as Colour
  const stripe = Math.max(6, Math.round(Math.min(width, height) / 5))

  const rows = Buffer.alloc((width * 3 + 1) * height)
  for (let y = 0, at = 0; y < height; y++) {
    // Skips the row's filter byte, which `alloc` left at zero: no filter.
    at++
    for (let x = 0; x < width; x++) {
      const second = !first && Math.floor((x + y) / stripe) % 2 === 1
      // A named colour gets a diagonal gradient from 0.45 to nearly full brightness instead of
      // stripes.
      const shade = first ? 0.45 + (0.55 * (x + y)) / (width + height) : 1
      const light = withFigure ? 0.7 * figureAt(x / width, y / height) : 0
      for (const part of second ? two : one) rows[at++] = part * shade * (1 - light) + 255 * light
    }
  }
  return encodePng(width, height, rows)
}

/** `rows`: for each row a filter byte, then red, green and blue of each pixel. */
export function encodePng(width: number, height: number, rows: Buffer): Buffer {
  const header = Buffer.alloc(13)
  header.writeUInt32BE(width, 0)
  header.writeUInt32BE(height, 4)
  // Eight bits per channel, RGB, not interlaced.
  header.set([8, 2, 0, 0, 0], 8)
  const signature = Buffer.from([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a])
  return Buffer.concat([
    signature,
    chunk('IHDR', header),
    chunk('IDAT', deflateSync(rows)),
    chunk('IEND', Buffer.alloc(0)),
  ])
}
