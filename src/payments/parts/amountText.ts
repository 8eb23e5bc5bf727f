import { isValidNumber } from '@/ui/format/utils'

/** The typed text if it is an amount or the start of one, else the previous text. Some keypads have only a comma. */
export function nextAmountText(typed: string, previous: string): string {
  const text = typed.replace(',', '.')
  return isValidNumber(text) ? text : previous
}

/** 0 for an empty or incomplete text. */
export const amountOf = (text: string): number => Number(text) || 0
