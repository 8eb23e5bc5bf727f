import { devWarn } from '@/platform/devWarn'

type Tree = Record<string, unknown>

/** As names of members these would reach into every object of the process. */
const refusedNames = new Set(['__proto__', 'prototype', 'constructor'])

export function isSafeName(name: string): boolean {
  if (!refusedNames.has(name)) return true
  devWarn(`Refused "${name}" as the name of a member`)
  return false
}

/** Patterns, functions, lists and class instances are values, not records. */
export function isRecord(value: unknown): value is Tree {
  if (typeof value !== 'object' || value === null) return false
  const prototype: unknown = Object.getPrototypeOf(value)
  return prototype === null || Object.getPrototypeOf(prototype) === null
}

function merge(under: unknown, over: unknown): unknown {
  if (!isRecord(over)) return over
  const merged: Tree = isRecord(under) ? { ...under } : {}
  for (const [name, value] of Object.entries(over)) {
    if (isSafeName(name)) merged[name] = merge(merged[name], value)
  }
  return merged
}

/** Part of a `T`, at any depth; lists are whole. */
export type Layer<T> = T extends readonly unknown[] ? T : T extends object ? { [Name in keyof T]?: Layer<T[Name]> } : T

/**
 * A new tree of all layers, later ones on top: records merge member by member, anything else (a list too) replaces what
 * lies beneath it, `undefined` included. Absent layers count as empty. Together the layers must make a whole `T`.
 */
export function mergeLayers<T extends object>(...layers: readonly (Layer<T> | undefined)[]): T {
  return layers.reduce<unknown>((merged, layer) => merge(merged, layer ?? {}), {}) as T
}
