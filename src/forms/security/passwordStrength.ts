/*
 * Rates a password by its length, its repetitions and its mix of characters, and puts the rating
 * into words. calculateScore returns a negative code for a disallowed length, which scoreText must
 * recognise before it compares scores. checkRepetition shortens the text, and each character it
 * removes costs a point.
 */
import { Globals } from '@/base/Globals'

const minimumLength = 8
const maximumLength = 20
/**
 * Negative, so it can't be mistaken for a real score, which is at least 0.
 */
const tooShort = -1
const tooLong = -2

/** Removes immediate repetitions of `size` characters: "ababab" becomes "ab" for 2. */
export function checkRepetition(size: number, text: string): string {
  let result = ''
  let at = 0
  while (at < text.length) {
    const stretch = text.slice(at, at + size)
    // Needs two full stretches ahead. In "ababa" with size 2 the first "ab" is skipped, then "aba"
    // is copied character by character.
    if (at + 2 * size <= text.length && stretch === text.slice(at + size, at + 2 * size)) at += size
    else result += text[at++]
  }
  return result
}

/**
 * Each entry counts once at most. 'abcd1234' gets 32 for its length, 10 for three digits and 25
 * for letters with digits, and loses 10 for having word characters only: 57.
 */
const bonuses: readonly (readonly [points: number, applies: (password: string) => boolean])[] = [
  [10, (password) => /(\d.*){3}/.test(password)],
  [15, (password) => /([!@#$%^&*?_~,].*){2}/.test(password)],
  [25, (password) => /[a-z]/.test(password) && /[A-Z]/.test(password)],
  [25, (password) => /[a-zA-Z]/.test(password) && /\d/.test(password)],
  [25, (password) => /[!@#$%^&*?_~,]/.test(password) && /\d/.test(password)],
  [25, (password) => /[!@#$%^&*?_~,]/.test(password) && /[a-zA-Z]/.test(password)],
  [-10, (password) => /^\w+$/.test(password)],
]

/** From 0 to 100; negative for a disallowed length. */
export function calculateScore(password: string): number {
  const { length } = password
  if (length < minimumLength) return tooShort
  if (length > maximumLength) return tooLong
  // The four sizes are counted separately, so one run can cost points several times.
  const repeated = [1, 2, 3, 4].map((size) => length - checkRepetition(size, password).length)
  const earned = bonuses.filter(([, applies]) => applies(password)).map(([points]) => points)
  const score = earned.reduce((sum, points) => sum + points, 4 * length - repeated.reduce((a, b) => a + b))
  // 'abcD12,!' adds up to 147 and is cut to 100.
  return Math.min(100, Math.max(0, score))
}

export function scoreText(score: number): string {
  if (score === tooShort) return Globals.translate('password.too_short')
  if (score === tooLong) return Globals.translate('password.too_long')
  // The codes are also below 34, so they have to be handled before this. 33 is weak, 34 medium and
  // 68 strong.
  if (score < 34) return Globals.translate('password.weak')
  return score < 68 ? Globals.translate('password.medium') : Globals.translate('password.strong')
}
