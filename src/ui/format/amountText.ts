/** Whether the text is a valid, possibly incomplete, amount. */
export const isValidNumber = (text: string): boolean => /^\d*(\.\d{0,2})?$/.test(text)

/** "$1,000" and " 25 " as "1000" and "25". Some keypads have only a comma, so one before other digits may be a point. */
function withoutGrouping(text: string): string {
  const typed = text.replace(/[$\s]/g, '')
  return /^[1-9]\d{0,2}(,\d{3})+(\.|$)/.test(typed) ? typed.replaceAll(',', '') : typed
}

/** An amount as typed or pasted, as the text of a number. */
export const numberText = (text: string): string => withoutGrouping(text).replace(',', '.')

/** The typed text if it is an amount or the start of one, else the previous text. */
export const nextAmountText = (typed: string, previous: string): string =>
  isValidNumber(numberText(typed)) ? withoutGrouping(typed) : previous

/** 0 for an empty or incomplete text. */
export const amountOf = (text: string): number => Number(numberText(text)) || 0
