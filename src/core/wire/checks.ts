// Type guards for single values. Data from outside goes through `readers.ts`.

const isText = (value: unknown): value is string => typeof value === 'string'
const isNumber = (value: unknown): value is number => Number.isFinite(value)
const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** The single values: `is.text`, `is.money`. */
export const is = {
  text: isText,
  flag: (value: unknown): value is boolean => typeof value === 'boolean',
  number: isNumber,
  /** A JSON number: neither "12.50" nor null. */
  money: isNumber,
  /** Epoch milliseconds that a `Date` can hold. */
  time: (value: unknown): value is number => isNumber(value) && Math.abs(value) < 8e15,
  id: (value: unknown): value is number => Number.isSafeInteger(value) && (value as number) >= 0,
  currency: (value: unknown): value is string => isText(value) && /^[A-Z]{3}$/i.test(value),
  /** A status, token or code: a text that is not empty. */
  code: (value: unknown): value is string => isText(value) && value !== '',
  record: isRecord,
}

/** For reading unchecked data member by member: what is not a record has none. */
export const membersOf = (value: unknown): Record<string, unknown> => (isRecord(value) ? value : {})
