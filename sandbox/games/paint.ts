import { encodePng } from '@sandbox/http/renderImage'

// A small rasteriser for the game tiles. Phones can't show an SVG by URL, and the sandbox has no browser to draw one.

export type Point = readonly [x: number, y: number]

/** A filled polygon on a canvas of 100 by 100. The colour is "#rrggbb" or "#rrggbbaa". */
export interface Shape {
  colour: string
  points: readonly Point[]
}

/** From a list of x, y, x, y, ... */
export const polygon = (colour: string, ...xy: number[]): Shape => ({
  colour,
  points: Array.from({ length: xy.length / 2 }, (_, i) => [xy[2 * i]!, xy[2 * i + 1]!]),
})

/** A closed curve; `at` gets angles around the full circle. */
const curve = (colour: string, at: (angle: number, step: number) => Point, steps = 64): Shape => ({
  colour,
  points: Array.from({ length: steps }, (_, step) => at((step / steps) * 2 * Math.PI, step)),
})

export const ellipse = (colour: string, x: number, y: number, rx: number, ry = rx): Shape =>
  curve(colour, (angle) => [x + rx * Math.cos(angle), y + ry * Math.sin(angle)])

/** Around its centre, with rounded corners. */
export const box = (colour: string, x: number, y: number, width: number, height: number, radius = 0): Shape =>
  curve(colour, (angle) => {
    const [dx, dy] = [Math.cos(angle + 0.01), Math.sin(angle + 0.01)]
    return [
      x + Math.sign(dx) * (width / 2 - radius) + radius * dx,
      y + Math.sign(dy) * (height / 2 - radius) + radius * dy,
    ]
  })

export const star = (colour: string, x: number, y: number, outer: number, inner: number, tips = 5): Shape =>
  curve(
    colour,
    (angle, step) => [
      x + (step % 2 ? inner : outer) * Math.sin(angle),
      y - (step % 2 ? inner : outer) * Math.cos(angle),
    ],
    tips * 2,
  )

export const heart = (colour: string, x: number, y: number, size: number): Shape =>
  curve(colour, (t) => [
    x + size * Math.sin(t) ** 3,
    y - (size / 16) * (13 * Math.cos(t) - 5 * Math.cos(2 * t) - 2 * Math.cos(3 * t) - Math.cos(4 * t)),
  ])

/** Rotated clockwise around a point. */
export function turn(degrees: number, [cx, cy]: Point, ...shapes: Shape[]): Shape[] {
  const [cos, sin] = [Math.cos((degrees * Math.PI) / 180), Math.sin((degrees * Math.PI) / 180)]
  return shapes.map(({ colour, points }) => ({
    colour,
    points: points.map(([x, y]) => [cx + (x - cx) * cos - (y - cy) * sin, cy + (x - cx) * sin + (y - cy) * cos]),
  }))
}

const channelsOf = (colour: string) => [1, 3, 5, 7].map((at) => parseInt(colour.slice(at, at + 2) || 'ff', 16))

/** Scan lines per row of pixels, for smooth edges. */
const samples = 4

function fill(pixels: Float32Array, width: number, height: number, colour: string, points: readonly Point[]) {
  const [red = 0, green = 0, blue = 0, alpha = 0] = channelsOf(colour)
  const ys = points.map(([, y]) => y)
  const covered = new Float32Array(width)
  for (let row = Math.max(0, Math.floor(Math.min(...ys))); row < Math.min(height, Math.max(...ys)); row++) {
    let [first, last] = [width, 0]
    for (let sample = 0; sample < samples; sample++) {
      const crossings = crossingsAt(points, row + (sample + 0.5) / samples)
      for (let i = 0; i + 1 < crossings.length; i += 2) {
        const [from, to] = [Math.max(0, crossings[i]!), Math.min(width, crossings[i + 1]!)]
        for (let x = Math.floor(from); x < to; x++) covered[x]! += Math.min(x + 1, to) - Math.max(x, from)
        first = Math.min(first, Math.floor(from))
        last = Math.max(last, to)
      }
    }
    for (let x = first; x < last; x++) {
      const share = (covered[x]! / samples) * (alpha / 255)
      const at = (row * width + x) * 3
      pixels[at]! += (red - pixels[at]!) * share
      pixels[at + 1]! += (green - pixels[at + 1]!) * share
      pixels[at + 2]! += (blue - pixels[at + 2]!) * share
      covered[x] = 0
    }
  }
}

function crossingsAt(points: readonly Point[], y: number): number[] {
  const crossings: number[] = []
  let previous = points.at(-1)!
  for (const point of points) {
    if (previous[1] <= y !== point[1] <= y)
      crossings.push(previous[0] + ((y - previous[1]) / (point[1] - previous[1])) * (point[0] - previous[0]))
    previous = point
  }
  return crossings.sort((one, other) => one - other)
}

/** A PNG of the shapes over a vertical gradient. The canvas is centred, and shapes may reach beyond it. */
export function paint(
  width: number,
  height: number,
  [top, bottom]: readonly [string, string],
  shapes: Shape[],
): Buffer {
  const pixels = new Float32Array(width * height * 3)
  const [from, to] = [channelsOf(top), channelsOf(bottom)]
  for (let row = 0; row < height; row++) {
    const shade = from.map((value, channel) => value + ((to[channel]! - value) * row) / height)
    for (let at = 0; at < width * 3; at++) pixels[row * width * 3 + at] = shade[at % 3]!
  }
  const scale = Math.min(width, height) / 100
  for (const { colour, points } of shapes) {
    const placed = points.map(([x, y]): Point => [width / 2 + (x - 50) * scale, height / 2 + (y - 50) * scale])
    fill(pixels, width, height, colour, placed)
  }
  // Each row starts with its filter type, 0.
  const rows = Buffer.alloc((width * 3 + 1) * height)
  for (let row = 0; row < height; row++)
    rows.set(pixels.subarray(row * width * 3, (row + 1) * width * 3), row * (width * 3 + 1) + 1)
  return encodePng(width, height, rows)
}
