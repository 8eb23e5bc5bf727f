import { refuse } from '@sandbox/http/Refusal'
import type { Account } from '@sandbox/world/accounts/Account'
import { matches } from '@sandbox/world/accounts/digest'
import type { World } from '@sandbox/world/World'

// Passwords, security answers and one-time codes.

const wrongPasswordsAllowed = 5
const wrongGuessesAllowed = 5

export function answersMatch(account: Account, security: Record<string, unknown> | undefined) {
  const given = (security?.Security ?? security) as Record<string, unknown> | undefined
  const more = Array.isArray(given?.additionalAnswers) ? given.additionalAnswers : []
  const answers = [given?.securityAnswer, ...more].map((answer) => (typeof answer === 'string' ? answer : ''))
  return account.questions.every(({ answer }, i) => matches((answers[i] ?? '').trim().toLowerCase(), answer))
}

/** Whether a guess at one of the account's secrets is right. After five wrong ones in a row none counts any more. */
export function guess(account: Account, secret: keyof Account['wrongGuesses'], isRight: () => boolean) {
  if (account.wrongGuesses[secret] >= wrongGuessesAllowed) return 'ended'
  const right = isRight()
  account.wrongGuesses[secret] = right ? 0 : account.wrongGuesses[secret] + 1
  return right ? 'right' : 'wrong'
}

/** For requests that come with the password and need more than that. */
export function demand(
  account: Account,
  secret: 'answers' | 'codes',
  isRight: () => boolean,
  code: string,
  value: string,
) {
  const result = guess(account, secret, isRight)
  if (result === 'ended') refuse('TOO_MANY_ATTEMPTS', `Too many wrong ${secret}. Please contact us.`)
  if (result === 'wrong') refuse(code, value)
}

export const demandAnswers = (
  account: Account,
  security: Record<string, unknown> | undefined,
  code = 'INVALID_CREDENTIALS',
) => demand(account, 'answers', () => answersMatch(account, security), code, 'Invalid security answers')

export function demandPassword(account: Account, isRight: () => boolean) {
  const blocked = () => refuse('INVALID_CREDENTIALS', 'Account is blocked', [{ name: 'remainingAttempts', value: 1 }])
  if (account.wrongPasswords >= wrongPasswordsAllowed) blocked()
  if (isRight()) {
    account.wrongPasswords = 0
    return
  }
  account.wrongPasswords++
  const value = wrongPasswordsAllowed - account.wrongPasswords
  if (value === 0) blocked()
  refuse('INVALID_CREDENTIALS', 'Invalid credentials', [{ name: 'remainingAttempts', value }])
}

/** The account if name and password match; for requests made before login. */
export function accountWith(world: World, username: string, password: string): Account | undefined {
  const account = world.accounts.find(username)
  if (!account || account.wrongPasswords >= wrongPasswordsAllowed) return undefined
  if (matches(password, account.password)) return account
  account.wrongPasswords++
  return undefined
}
