/*
 * Validates a customer's registration entries and reports the faults of all fields together
 * instead of stopping at the first. `checkEntries` tests filled entries against the patterns,
 * looks for duplicates, checks age and US postcode, and then reports required names without an
 * entry. Its result is valid only without errors; a suggestion comes with a state that doesn't fit
 * the postcode.
 */
import type { Account } from '@sandbox/world/accounts/Account'
import type { World } from '@sandbox/world/World'
import type { FieldError } from '@/net/replies/registration'
import { stateOfPostcode } from './postcodes'

/** A customer's entries by the server's field names. Empty entries are left out. */
export type Entries = Partial<Record<string, string>>

const minAge = 21
export const goodPassword = /^(?=.*[a-z])(?=.*[A-Z])(?=.*\d).{8,20}$/
export const duplicateAccount = 'error.registration.duplicate.account'

export const loginFields = ['username', 'email', 'password']
export const personalFields = [
  'firstName',
  'surname',
  'dob',
  'phone',
  'line1',
  'line2',
  'city',
  'state',
  'postcode',
  'countryCode2',
  'ssnLast4Digits',
]

/**
 * Only filled entries are tested. A phone number starts with +; after +1 come ten digits, the
 * first from 2 to 9, and other numbers have 8 to 15 digits in all.
 */
const patterns: Record<string, [pattern: RegExp, reason: string]> = {
  username: [/^[\w.@+-]{3,40}$/, 'invalid.username'],
  email: [/^[^\s@]+@[^\s@.]+(\.[^\s@.]+)+$/, 'invalid.email'],
  password: [goodPassword, 'invalid.password'],
  phone: [/^\+(1[2-9]\d{9}|[2-9]\d{7,14})$/, 'invalid.phone'],
  ssnLast4Digits: [/^\d{4}$/, 'invalid.value'],
}

export const fieldError = (name: string, reason: string, code?: string): FieldError => ({
  name,
  errorType: `error.registration.${reason}`,
  errorMessage: `error.registration.${reason}`,
  code,
})

function birthDateError(dob: string, now: number): string | undefined {
  if (!/^\d{4}-\d\d-\d\d$/.test(dob) || Number.isNaN(Date.parse(dob))) return 'invalid.value'
  // The 21st birthday as text, which compares like a date: 2004-05-06 becomes 2025-05-06. On that
  // day (in UTC) the customer is old enough. One born on 2004-02-29 has to wait until 2025-03-01.
  const comesOfAge = `${String(Number(dob.slice(0, 4)) + minAge).padStart(4, '0')}${dob.slice(4)}`
  return comesOfAge > new Date(now).toISOString().slice(0, 10) ? 'underage' : undefined
}

/** `owner` is the account being changed, whose own name and e-mail address are no duplicates. */
export function checkEntries(world: World, entries: Entries, required: readonly string[], owner?: Account) {
  const errorFields: FieldError[] = []
  const suggestions: { fieldName: string; suggestedValue: string }[] = []
  const { dob, postcode, state, countryCode2 = 'US' } = entries

  for (const [name, [pattern, reason]] of Object.entries(patterns))
    if (entries[name] && !pattern.test(entries[name])) errorFields.push(fieldError(name, reason))
  for (const name of ['username', 'email']) {
    // Without an owner, any account found counts as a duplicate.
    const holder = entries[name] && world.accounts.find(entries[name])
    if (holder && holder !== owner) errorFields.push(fieldError(name, `duplicate.${name}`, duplicateAccount))
  }
  const dobError = dob && birthDateError(dob, world.clock.now())
  if (dobError) errorFields.push(fieldError('dob', dobError))

  // A missing country counts as the US.
  if (postcode && countryCode2 === 'US') {
    const suggestedValue = stateOfPostcode(postcode)
    if (!suggestedValue) errorFields.push(fieldError('postcode', 'invalid.postcode'))
    else if (state && state !== suggestedValue) {
      // Postcode 90210 with state NV is an error, and CA is suggested.
      errorFields.push(fieldError('CONTACT_INVALID', 'postcode.state.mismatch'))
      suggestions.push({ fieldName: 'state', suggestedValue })
    }
  }
  for (const name of required) if (!entries[name]) errorFields.push(fieldError(name, 'required'))
  return { valid: !errorFields.length, errorFields, suggestions }
}
