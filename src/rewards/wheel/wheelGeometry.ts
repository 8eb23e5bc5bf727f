import type { SpinWheel, WheelReward } from '@/net/replies/rewards'
import { desiredSkinTheme as theme } from '@/ui/theme/desiredSkinTheme'

// Angles are in degrees, clockwise from twelve o'clock. The drawings are 100 wide, about the origin.

const oneTurn = 360
const wholeTurns = 6
/** Where the slices end and the rim begins, as a share of the wheel's radius. */
const slicesEnd = 0.901
/** Radians between neighbouring slices. */
const padAngle = 0.01
/** More slices could not be read, and a wrong count must not freeze the app. */
const mostCopies = 36

/** Each reward as often as it has slices, uniformly shuffled. */
export function shuffledSlices({ rewards }: SpinWheel): WheelReward[] {
  const slices = rewards.flatMap((reward) =>
    Array.from({ length: Math.min(reward.sliceCount ?? 0, mostCopies) }, () => reward),
  )
  for (let last = slices.length - 1; last > 0; last -= 1) {
    const other = Math.floor(Math.random() * (last + 1))
    ;[slices[last], slices[other]] = [slices[other]!, slices[last]!]
  }
  return slices
}

/** The rotation that brings this slice's middle under the selector. At rest the first slice's middle is there. */
export const finalAngle = (winner: number, count: number): number => wholeTurns * oneTurn - (winner * oneTurn) / count

function slicePath(index: number, count: number): string {
  const radius = 50 * slicesEnd
  const half = Math.PI / count - padAngle / 2
  const middle = (index * 2 * Math.PI) / count
  const point = (angle: number) => `${(radius * Math.sin(angle)).toFixed(3)} ${(-radius * Math.cos(angle)).toFixed(3)}`
  // Two arcs, so that a lone slice of a whole turn draws too.
  const arcTo = (angle: number) => `A${radius} ${radius} 0 0 1 ${point(angle)}`
  return `M0 0L${point(middle - half)}${arcTo(middle)}${arcTo(middle + half)}z`
}

const gradient = (id: string, stops: readonly (readonly [offset: number, color: string])[]) =>
  `<radialGradient id="${id}" gradientUnits="userSpaceOnUse" cx="0" cy="0" r="50">${stops
    .map(([offset, color]) => `<stop offset="${offset}" stop-color="${color}"/>`)
    .join('')}</radialGradient>`

/** An SVG image rather than SVG views: phones and browsers both draw it, and it turns as one layer. */
const drawing = (defs: string, shapes: string) => ({
  uri: `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="-50 -50 100 100"><defs>${defs}</defs>${shapes}</svg>`,
  )}`,
})

export const rimDrawing = () =>
  drawing(
    gradient('rim', [
      [0, '#06142b'],
      [0.9, '#000000'],
      [slicesEnd, theme.goldText],
      [0.915, theme.dark1],
      [0.98, theme.dark3],
      [0.985, theme.goldText],
      [1, theme.dark5],
    ]),
    '<circle r="50" fill="url(#rim)"/>',
  )

export function slicesDrawing(count: number) {
  const even = gradient('even', [
    [0, '#0b2c66'],
    [1, '#1565c0'],
  ])
  const odd = gradient('odd', [
    [0, '#06142b'],
    [1, '#133a5f'],
  ])
  const slice = (_: unknown, index: number) =>
    `<path d="${slicePath(index, count)}" fill="url(#${index % 2 ? 'odd' : 'even'})" stroke="${theme.goldText}" stroke-width="0.35"/>`
  return drawing(even + odd, Array.from({ length: count }, slice).join(''))
}

export const highlightDrawing = (winner: number, count: number) =>
  drawing(
    gradient('winner', [
      [0, '#981F2D'],
      [0.5, '#CB1E32'],
      [1, '#BD1527'],
    ]),
    `<path d="${slicePath(winner, count)}" fill="url(#winner)"/>`,
  )
