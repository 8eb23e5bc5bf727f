/** The value, or `undefined` for invalid JSON. The parser's own error would quote the text. */
export function parseJson(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}

/** Where a number of so many digits may begin. Most texts have none, and searching them costs little beside parsing. */
const longNumber = /(?:^|[:[,])\s*-?\d{16}/

/** Whole texts, so that nothing within them is taken for a number, and numbers that may be too long. */
const textOrLongNumber = /"[^"\\]*(?:\\.[^"\\]*)*"|[\d.eE+-]{16,}/g

const isTooLong = (token: string) => /^-?\d+$/.test(token) && !Number.isSafeInteger(Number(token))

/** Also keeps ids with more digits than a number holds, as texts. */
export const parseReply = (text: string): unknown =>
  parseJson(
    longNumber.test(text) ? text.replace(textOrLongNumber, (token) => (isTooLong(token) ? `"${token}"` : token)) : text,
  )
