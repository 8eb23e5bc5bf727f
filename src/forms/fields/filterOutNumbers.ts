/** A phone number's digits, without a leading country code. */
export function filterOutNumbers(text: string, digitCount: number): string {
  const digits = text.replace(/\D/g, '')
  return text.trim().startsWith('+') ? digits.slice(-digitCount) : digits.slice(0, digitCount)
}
