import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto'

// Lower than for production, because the accounts are recreated at every start.
const cost = { N: 1024 }

/** A salted hash, "salt:digest". Passwords and security answers are stored only in this form. */
export function digest(secret: string) {
  const salt = randomBytes(12)
  return `${salt.toString('base64url')}:${scryptSync(secret, salt, 32, cost).toString('base64url')}`
}

export function matches(secret: string, kept: string) {
  const [salt = '', expected = ''] = kept.split(':')
  const actual = scryptSync(secret, Buffer.from(salt, 'base64url'), 32, cost)
  return timingSafeEqual(actual, Buffer.from(expected, 'base64url'))
}

export const randomToken = () => randomBytes(24).toString('base64url')
