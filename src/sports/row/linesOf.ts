/** How many lines a text takes when so many letters stand on one. Words stay whole; one that is too long counts as three. */
export function linesOf(text: string, lettersPerLine: number): number {
  let lines = 1
  let length = 0
  for (const word of text.split(' ')) {
    if (word.length > lettersPerLine) return 3
    const joined = length ? length + 1 + word.length : word.length
    if (joined > lettersPerLine) {
      lines += 1
      length = word.length
    } else length = joined
  }
  return lines
}
