// Checks for data from outside: replies and stream messages are tested once, where they enter.

export type Check<T> = (value: unknown) => value is T

/** The type that a check vouches for. */
export type Checked<C> = C extends Check<infer T> ? T : never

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
  /** For a reply that is never read. */
  anything: (_value: unknown): _value is unknown => true,
}

/** For reading unchecked data member by member: what is not a record has none. */
export const membersOf = (value: unknown): Record<string, unknown> => (isRecord(value) ? value : {})
/** Null passes too. The clients in `net` drop it first; elsewhere, read such a member with `?.` and `??`. */
export const optional =
  <T>(check: Check<T>): Check<T | undefined> =>
  (value): value is T | undefined =>
    value === undefined || value === null || check(value)

export const either =
  <A, B>(first: Check<A>, second: Check<B>): Check<A | B> =>
  (value): value is A | B =>
    first(value) || second(value)

export const oneOf =
  <const T extends string>(...allowed: T[]): Check<T> =>
  (value): value is T =>
    allowed.includes(value as T)

export const listOf =
  <T>(check: Check<T>): Check<T[]> =>
  (value): value is T[] =>
    Array.isArray(value) && value.every((entry) => check(entry))

/** A record whose member names are data, such as ids. */
export const mapOf =
  <T>(check: Check<T>): Check<Record<string, T>> =>
  (value): value is Record<string, T> =>
    isRecord(value) && Object.values(value).every((entry) => check(entry))

type Checks = Record<string, Check<unknown>>
type Trusted<T> = Check<T> & { readonly isTrusted: true }
type CriticalWord = 'id' | 'amount' | 'balance' | 'stake' | 'payout' | 'limit' | 'currency' | 'currencyCode' | 'status'
type CriticalName = CriticalWord | `${string}${Capitalize<CriticalWord>}`
type WithCritical<M> = {
  [Name in Extract<keyof M, CriticalName>]: M[Name] extends Trusted<unknown> ? 'This member needs a check' : M[Name]
}

/** Spread into a record's checks: members taken on trust, which exist only as types. */
export const trusted = <T>() => ({}) as { [Name in keyof T]-?: Trusted<T[Name]> }

type Members<M> = {
  [Name in keyof M as undefined extends Checked<M[Name]> ? never : Name]: Checked<M[Name]>
} & { [Name in keyof M as undefined extends Checked<M[Name]> ? Name : never]?: Checked<M[Name]> }

/** A record with these members. Its type is `Checked<typeof isX>`. */
export function recordOf<M extends Checks>(members: M & WithCritical<M>): Check<Members<M>> {
  const entries = Object.entries<Check<unknown>>(members)
  return (value): value is Members<M> => isRecord(value) && entries.every(([name, check]) => check(value[name]))
}

export const isMoneyRecord = recordOf({ currency: is.currency, amount: is.money })

export type Money = Checked<typeof isMoneyRecord>

/** The entries that pass, for a list in which one bad entry must not cost the others. */
export const validEntries = <T>(list: unknown, check: Check<T>): T[] =>
  Array.isArray(list) ? list.filter((entry) => check(entry)) : []
