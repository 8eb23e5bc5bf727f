import { devWarn } from '@/platform/devWarn'

type Tree = Record<string, unknown>

/** Keys that would allow prototype pollution. */
const refusedNames = new Set(['__proto__', 'prototype', 'constructor'])

export function isSafeName(name: string): boolean {
  if (!refusedNames.has(name)) return true
  devWarn(`Refused "${name}" as the name of a member`)
  return false
}

/** Regular expressions, functions, arrays and class instances are values, not records. */
export function isRecord(value: unknown): value is Tree {
  if (typeof value !== 'object' || value === null) return false
  const prototype: unknown = Object.getPrototypeOf(value)
  return prototype === null || Object.getPrototypeOf(prototype) === null
}

/** Changes `under`, which is always the merge's own copy. */
function merge(under: unknown, over: unknown): unknown {
  if (!isRecord(over)) return over
  const merged: Tree = isRecord(under) ? under : {}
  for (const name of Object.keys(over)) {
    if (isSafeName(name)) merged[name] = merge(merged[name], over[name])
  }
  return merged
}

/** A deep partial of `T`; arrays stay whole. */
export type Layer<T> = T extends readonly unknown[] ? T : T extends object ? { [Name in keyof T]?: Layer<T[Name]> } : T

/**
 * Deep-merges layers into a new tree, later ones winning. Records merge by key; anything else, including arrays and
 * `undefined`, replaces the lower value. Missing layers count as empty. Together the layers must form a complete `T`.
 */
export function mergeLayers<T extends object>(...layers: readonly (Layer<T> | undefined)[]): T {
  return layers.reduce<unknown>((merged, layer) => merge(merged, layer ?? {}), {}) as T
}
