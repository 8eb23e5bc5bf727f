/*
 * Merges the parameter sources of a request and reads typed values from the result.
 * `mergeParameters` leaves out absent values, then `read` hands each wanted one to its reader,
 * which converts it or throws a `Refusal` with status 400. Readers take several forms of a value,
 * because URLs and forms carry texts where JSON has numbers and booleans.
 */
import { is } from '@/core/wire/checks'
import { Refusal } from './Refusal'

// Clients send the same parameter in the URL, in a form or as JSON. All three are merged into one record.

export type Parameters = Readonly<Record<string, unknown>>

const forbidden = new Set(['__proto__', 'prototype', 'constructor'])

export function mergeParameters(...sources: unknown[]): Parameters {
  // Without a prototype, a name that wasn't sent, such as `toString`, gives undefined and not an
  // inherited function.
  const merged: Record<string, unknown> = Object.create(null)
  for (const source of sources) {
    if (typeof source !== 'object' || source === null || Array.isArray(source)) continue
    for (const [name, value] of Object.entries(source)) {
      // Clients send these two strings for absent values.
      if (forbidden.has(name) || value === undefined || value === null || value === 'undefined' || value === 'null')
        continue
      // Later sources win. The handler in `engine.ts` passes query, body and route parameters, so
      // the route has the last word, but an absent value never erases an earlier one.
      merged[name] = value
    }
  }
  return merged
}

export type Reader<T> = (value: unknown, name: string) => T
export type Readers = Record<string, Reader<unknown>>
export type Read<R extends Readers> = { readonly [Name in keyof R]: ReturnType<R[Name]> }

/**
 * Returns `never`, so a reader of whatever type can end with this call.
 */
const unreadable = (name: string): never => {
  throw new Refusal({ Error: { code: 'BAD_REQUEST', value: `Can't read ${name}` } }, 400)
}

/** "" when absent. */
export const text: Reader<string> = (value, name) => {
  if (value === undefined) return ''
  if (typeof value === 'string') return value
  if (typeof value === 'number' || typeof value === 'boolean') return String(value)
  return unreadable(name)
}

export const number: Reader<number | undefined> = (value, name) => {
  if (value === undefined || value === '') return undefined
  // `'1e3'` gives 1000. `'12px'` gives NaN, which is refused below, as are booleans and objects.
  const read = typeof value === 'string' ? Number(value) : value
  return typeof read === 'number' && Number.isFinite(read) ? read : unreadable(name)
}

export const flag: Reader<boolean | undefined> = (value, name) => {
  if (value === undefined || value === '') return undefined
  if (value === true || value === 'true') return true
  return value === false || value === 'false' ? false : unreadable(name)
}

/** An object, sent as such or as a JSON string. */
export const record: Reader<Record<string, unknown> | undefined> = (value, name) => {
  if (value === undefined || value === '') return undefined
  if (is.record(value)) return value
  if (typeof value !== 'string') return unreadable(name)
  let read: unknown
  try {
    read = JSON.parse(value)
  } catch {
    return unreadable(name)
  }
  return is.record(read) ? read : unreadable(name)
}

/** A comma-separated string, or a list. */
export const texts: Reader<string[]> = (value, name) => {
  if (value === undefined || value === '') return []
  // `'a, b'` gives `['a', 'b']`.
  if (typeof value === 'string') return value.split(',').map((part) => part.trim())
  return Array.isArray(value) ? value.map((part) => text(part, name)) : unreadable(name)
}

export const anything: Reader<unknown> = (value) => value

export function read<R extends Readers>(readers: R, parameters: Parameters): Read<R> {
  const values: Record<string, unknown> = {}
  // Parameters without a reader are left out, and the first unreadable value ends the loop.
  for (const [name, reader] of Object.entries(readers)) values[name] = reader(parameters[name], name)
  return values as Read<R>
}
