/*
 * Draws the picture of a game from its motif, palette and orientation and returns it as a PNG.
 * Each drawing lists its shapes from back to front on a canvas of 100 by 100, since later shapes
 * cover earlier ones. The artwork function picks the drawing, has paint put it over the palette's
 * sky gradient, and keeps the result in a map shared by all calls. The canvas fits the shorter
 * side of the picture, so longer formats also show what lies beyond 0 and 100, and backgrounds
 * must reach that far.
 */
import type { Motif, Palette } from '@sandbox/world/casino/themes'
import { box, ellipse, heart, paint, polygon, star, turn, type Point, type Shape } from './paint'

const [gold, pale, amber, white, ink, red] = ['#ffd566', '#fff0c2', '#d99a2b', '#ffffff', '#17130f', '#d7263d']
const centre: Point = [50, 50]

/** `count` copies around the centre. */
const ring = (count: number, draw: (index: number) => Shape[]) =>
  Array.from({ length: count }, (_, index) => turn((index * 360) / count, centre, ...draw(index))).flat()

/**
 * Each ray is about 14.5 degrees wide and they start 30 degrees apart, so light and gap are about
 * equal. They end 110 units from the centre, because the corners of the landscape picture are
 * about 102 units away.
 */
const rays = ring(12, () => [polygon('#ffffff14', 50, 50, 36, -60, 64, -60)])
const sparkles = [star(pale, 14, 30, 4, 1, 4), star(pale, 86, 68, 5, 1.2, 4), star(pale, 22, 84, 3, 0.8, 4)]
/**
 * The ridge is a list of x, y pairs from left to right. It should run from x = -50 to x = 150, as
 * landscape shows about -39 to 139.
 */
const ground = (colour: string, ...ridge: number[]) => polygon(colour, -50, 150, ...ridge, 150, 150)

/**
 * The cord runs from the lantern's middle to 140 units above it, past the top edge even in
 * portrait. It comes first, so that the body hides its lower end.
 */
const lantern = (colour: string, x: number, y: number, size: number) => [
  box(gold, x, y - 70, 1, 140),
  box(amber, x, y, size * 0.5, size * 1.4, 1),
  box(colour, x, y, size, size * 1.2, size * 0.42),
  box('#fff0c2aa', x, y, size * 0.5, size * 0.9, size * 0.25),
]
const coin = (x: number, y: number, size: number) => [
  ellipse(amber, x, y, size),
  ellipse(gold, x, y, size * 0.82),
  star(amber, x, y, size * 0.55, size * 0.24),
]
/**
 * Pips are in steps of 9 units from the middle of the die: [-1, -1] on a die at (34, 42) lands on
 * (25, 33) before the tilt, which turns box and pips together.
 */
const die = (x: number, y: number, tilt: number, pips: Point[]) =>
  turn(tilt, [x, y], box(white, x, y, 36, 36, 7), ...pips.map(([dx, dy]) => ellipse(red, x + dx * 9, y + dy * 9, 3.4)))

// prettier-ignore
const drawings: Record<Motif, (accent: string) => Shape[]> = {
  peaks: () => [
    ellipse(pale, 68, 30, 13),
    ground('#00000055', -50, 50, -20, 36, 0, 68, 22, 42, 36, 56, 56, 27, 78, 58, 100, 44, 150, 66),
    polygon('#ffffffcc', 56, 27, 63, 37, 58, 35, 54, 40, 51, 34),
    ground('#00000077', -50, 70, 0, 85, 27, 69, 48, 80, 75, 60, 100, 78, 150, 62),
  ],
  owl: () => [
    ...sparkles, ellipse(pale, 50, 44, 29), box('#24170f', 50, 84, 200, 4),
    polygon('#3b2a22', 32, 26, 46, 38, 33, 48), polygon('#3b2a22', 68, 26, 54, 38, 67, 48),
    box('#3b2a22', 50, 58, 37, 50, 18), ellipse('#6b5040', 50, 71, 11, 10),
    ...[42, 58].flatMap((x) => [ellipse(white, x, 49, 7.5), ellipse(ink, x, 49, 3.6)]),
    polygon('#ff9f2e', 46.5, 56, 53.5, 56, 50, 63),
  ],
  // The last two hang at x = 108 and x = -10, almost wholly outside the square, to fill the sides
  // in landscape.
  lanterns: (accent) => [...sparkles, ...lantern('#ff7a3d', 27, 40, 23), ...lantern('#ff4d61', 64, 56, 30), ...lantern(accent, 108, 36, 20), ...lantern(accent, -10, 58, 20)],
  // The dark seven is the gold one moved by (3, 4), as its shadow; move both together.
  seven: () => [
    ...rays, polygon('#00000066', 29, 24, 79, 24, 79, 37, 56, 86, 37, 86, 59, 40, 29, 40),
    polygon(gold, 26, 20, 76, 20, 76, 33, 53, 82, 34, 82, 56, 36, 26, 36), polygon(pale, 26, 20, 76, 20, 72, 25, 26, 25), ...sparkles,
  ],
  // The facets are translucent white and black over one accent shape, so they shade whatever
  // accent the palette has.
  gem: (accent) => [
    ...rays, polygon(accent, 17, 44, 33, 25, 67, 25, 83, 44, 50, 85),
    polygon('#ffffff55', 33, 25, 67, 25, 62, 44, 38, 44), polygon('#ffffff99', 38, 44, 62, 44, 50, 85),
    polygon('#00000033', 62, 44, 83, 44, 50, 85), polygon('#0000001a', 17, 44, 38, 44, 50, 85), star(white, 33, 26, 9, 1.6, 4), ...sparkles,
  ],
  comet: () => [
    ...sparkles, polygon('#ffffff33', 52, 26, 74, 52, -6, 104), polygon('#ffffff66', 56, 32, 68, 47, 12, 86),
    ellipse('#ffd56655', 63, 39, 21), ellipse(gold, 63, 39, 16), ellipse(pale, 58, 34, 5),
  ],
  fish: () => [
    ground('#00000044', -50, 86, 10, 92, 40, 86, 80, 94, 150, 84), polygon('#ff9f2e', 12, 38, 32, 54, 12, 70), polygon('#ff9f2e', 42, 42, 50, 28, 62, 42),
    ellipse(gold, 54, 54, 27, 16), ellipse('#ff9f2e', 46, 54, 3, 14), ellipse(white, 68, 50, 5), ellipse(ink, 69, 50, 2.8),
    ellipse('#ffffff77', 84, 36, 4), ellipse('#ffffff55', 76, 24, 2.6),
  ],
  crown: (accent) => [
    ...rays, polygon(gold, 24, 70, 17, 35, 36, 51, 50, 25, 64, 51, 83, 35, 76, 70), box(amber, 50, 73, 56, 9, 3),
    ...[[17, 34], [50, 24], [83, 34]].map(([x, y]) => ellipse(pale, x!, y!, 4.5)),
    star(red, 50, 57, 8, 5.5, 4), ellipse(accent, 33, 62, 3.2), ellipse(accent, 67, 62, 3.2),
  ],
  cherries: () => [
    ellipse('#ffffff22', 50, 52, 40), polygon('#8fd14f', 56, 20, 59, 22, 37, 58, 34, 56), polygon('#8fd14f', 56, 20, 59, 20, 67, 58, 64, 58),
    ...turn(-15, [57, 21], ellipse('#5fb832', 69, 22, 13, 5.5)),
    ...[[34, 65], [66, 69]].flatMap(([x, y]) => [ellipse(pale, x!, y!, 16), ellipse(red, x!, y!, 14.8), ellipse('#ffffff99', x! - 5, y! - 5, 3.6)]),
  ],
  pyramid: () => [
    ellipse(pale, 28, 30, 11), polygon(amber, 62, 78, 86, 46, 116, 78), polygon(gold, 10, 78, 50, 26, 90, 78),
    polygon('#00000040', 50, 26, 90, 78, 60, 78), box(ink, 42, 72, 7, 12), ground('#a86f24', -50, 74, 20, 79, 70, 76, 150, 80),
  ],
  // A heart's tip lies 17/16 of its size below its y: 35 + 13.5 * 17 / 16 is about 49.3, so the
  // four leaves meet at the centre. The turn by 45 degrees puts them on the diagonals.
  clover: () => [
    ...rays, ellipse(gold, 50, 50, 37), ellipse('#0d3b22', 50, 50, 33),
    ...turn(45, centre, ...ring(4, (leaf) => [heart(leaf % 2 ? '#4fd675' : '#2fb85a', 50, 35, 13.5)])), ellipse(gold, 50, 50, 2.6),
  ],
  bell: () => [
    ...rays, ellipse(amber, 50, 21, 5), ellipse(amber, 50, 77, 8), ellipse(gold, 50, 44, 20, 21), polygon(gold, 30, 44, 70, 44, 76, 68, 24, 68),
    box(amber, 50, 70, 60, 8, 4), box('#ffffff88', 39, 46, 4, 22, 2), ...sparkles,
  ],
  rocket: (accent) => [
    ...sparkles, ellipse('#ffffff22', 82, 84, 20),
    ...turn(40, centre,
      polygon('#ff9f2e', 42, 72, 58, 72, 50, 102), polygon(pale, 46, 72, 54, 72, 50, 88), polygon(red, 50, 44, 73, 78, 50, 68, 27, 78),
      ellipse(white, 50, 44, 14, 32), polygon(red, 50, 8, 60, 23, 40, 23), ellipse(ink, 50, 40, 7.5), ellipse(accent, 50, 40, 5.5)),
  ],
  coins: () => [...rays, ...coin(30, 62, 19), ...coin(71, 64, 17), ...coin(52, 42, 25), ...sparkles],
  ship: () => [
    ellipse(pale, 78, 26, 10), box(ink, 50, 44, 2, 54), polygon(white, 53, 20, 78, 64, 53, 64), polygon(pale, 47, 30, 47, 64, 26, 64),
    polygon(red, 49, 16, 38, 20, 49, 24), polygon('#4a2a17', 18, 68, 84, 68, 73, 82, 29, 82),
    ground('#062c4acc', -50, 80, -10, 76, 12, 81, 32, 77, 52, 81, 72, 77, 92, 81, 150, 77),
  ],
  // Petals turn around their foot at (50, 74). The outer ones come first, so that the upright one
  // ends up in front.
  lotus: (accent) => [
    ellipse('#ffffff1f', 50, 50, 38), ellipse('#00000055', 50, 76, 40, 7),
    ...[-72, 72, -38, 38, 0].flatMap((tilt) => turn(tilt, [50, 74], ellipse(white, 50, 50, 11, 25), ellipse(accent, 50, 51, 9.6, 23))), ellipse(gold, 50, 72, 6),
  ],
  cards: () => [
    ...rays, ...turn(-14, [38, 52], box(white, 37, 52, 36, 50, 4), ...turn(180, [34, 51], heart(ink, 34, 51, 8)), polygon(ink, 34, 52, 38, 62, 30, 62)),
    ...turn(12, [62, 52], box('#00000040', 61, 53, 37, 51, 4), box(white, 63, 52, 36, 50, 4), heart(red, 63, 51, 10)),
  ],
  // Each of the 18 pockets spans just over 20 degrees, so no gaps show between them. The count
  // must stay even: pocket 17 is then red and lies between black 16 and green 0.
  roulette: () => [
    ellipse('#4a2a17', 50, 50, 41), ellipse(gold, 50, 50, 37),
    ...ring(18, (pocket) => [polygon(pocket === 0 ? '#1f9d55' : pocket % 2 ? red : ink, 50, 50, 44, 16.5, 56, 16.5)]),
    ellipse(gold, 50, 50, 21), ellipse('#4a2a17', 50, 50, 19), star(gold, 50, 50, 16, 3, 4), ellipse(pale, 50, 50, 4.5), ellipse(white, 69, 30, 3.4),
  ],
  dice: () => [
    ...rays, ...die(34, 42, -16, [[-1, -1], [0, 0], [1, 1]]), ...turn(14, [64, 63], box('#00000040', 64, 63, 39, 39, 8)),
    ...die(66, 62, 14, [[-1, -1], [1, -1], [-1, 1], [1, 1]]),
  ],
}

/**
 * Width and height in pixels. The shorter side decides the scale: 3 pixels per unit for square,
 * 3.6 for landscape and 2.52 for portrait.
 */
export const imageSizes = { square: [300, 300], landscape: [640, 360], portrait: [252, 450] } as const

export type Orientation = keyof typeof imageSizes

/** There are a few hundred combinations at most, of some kilobytes each. */
const painted = new Map<string, Buffer>()

export function artwork(motif: Motif, palette: Palette, orientation: Orientation): Buffer {
  // The first sky colour stands for the whole palette, accent included, so each palette needs one
  // of its own.
  const key = `${motif} ${palette.sky[0]} ${orientation}`
  const [width, height] = imageSizes[orientation]
  // Shapes are built and painted only when the key is new. Later calls get the same Buffer, so
  // callers must not write to it.
  const picture = painted.get(key) ?? paint(width, height, palette.sky, drawings[motif](palette.accent))
  painted.set(key, picture)
  return picture
}
