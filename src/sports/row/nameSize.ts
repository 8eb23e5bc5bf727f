/** Letter widths in hundredths of the font size: narrow, slim, capitals and widest. */
const widths: readonly [letters: RegExp, width: number][] = [
  [/[ijlI .,']/, 28],
  [/[fjrt1-]/, 40],
  [/[mwMW]/, 90],
  [/[A-Z]/, 72],
]

const widthOf = (text: string) =>
  Array.from(text).reduce((sum, letter) => sum + (widths.find(([letters]) => letters.test(letter))?.[1] ?? 60), 0) / 100

/**
 * How many lines a text takes. A word that is wider than a line would break, so it can't be shown at this size; nor can
 * one that nearly fills it, as widths differ a little between fonts.
 */
function linesOf(text: string, availableWidth: number): number {
  let lines = 1
  let used = 0
  for (const word of text.split(' ')) {
    const width = widthOf(word)
    if (width > availableWidth * 0.97) return Infinity
    const joined = used && used + widthOf(' ') + width
    if (joined > availableWidth) lines += 1
    used = joined && joined <= availableWidth ? joined : width
  }
  return lines
}

const sizes = [14, 13, 12, 11] as const

/** The largest font size at which a name fits two lines of this width; the smallest if none does. */
export const nameSize = (name: string, availableWidth: number): (typeof sizes)[number] =>
  sizes.find((size) => linesOf(name, availableWidth / size) <= 2) ?? 11
