/** How many digits follow the decimal point. 0 for a text that is not a number. */
export function getNumDecimals(text: string): number {
  return Number.isNaN(Number(text)) ? 0 : (text.split('.')[1]?.length ?? 0)
}
