import { StyleSheet } from 'react-native'
import { devWarn } from '@/platform/devWarn'
import { themeTable } from './desiredSkinTheme'
import type { CheckedStyle, ThemedStyle } from './themedStyle'

const missing = new Set<string>()

/** Resolves a token reference ("@bc1"); any other value is returned as is. */
export function resolveValue(value: unknown): unknown {
  if (typeof value === 'string') {
    if (value.charCodeAt(0) !== 64) return value
    const name = value.slice(1)
    const table = themeTable()
    if (!Object.hasOwn(table, name) && !missing.has(name)) {
      missing.add(name)
      devWarn(`theme: no token "${name}"`)
    }
    return table[name]
  }
  return typeof value === 'object' ? resolveStyle(value) : value
}

/** Cached: the theme never changes, so a style object always resolves to the same result. */
const resolved = new WeakMap<object, unknown>()
const sheets = new WeakSet<object>()

/** Replaces token references with their values, in a style or an array of styles (later entries win). */
export function resolveStyle(style: unknown): unknown {
  if (typeof style !== 'object' || style === null) return style
  const known = resolved.get(style)
  if (known !== undefined) return known
  const drawn = Array.isArray(style) ? style.map(resolveStyle) : resolveEntries(style as Record<string, unknown>)
  resolved.set(style, drawn)
  return drawn
}

function resolveEntries(style: Record<string, unknown>): unknown {
  let copy: Record<string, unknown> | undefined
  for (const key in style) {
    const value = style[key]
    if (typeof value !== 'string' || value.charCodeAt(0) !== 64) continue
    copy ??= { ...style }
    copy[key] = resolveValue(value)
  }
  // On the web, sheet styles become shared classes; those created during render stay inline.
  return sheets.has(style) ? StyleSheet.create({ style: copy ?? style }).style : (copy ?? style)
}

/** A style sheet whose entries may hold token references; themed components resolve them at render. */
export function createStyle<const Sheet extends Record<string, ThemedStyle>>(
  sheet: Sheet & { [Name in keyof Sheet]: CheckedStyle<Sheet[Name]> },
): Record<keyof Sheet, ThemedStyle> {
  for (const name in sheet) sheets.add(sheet[name]!)
  return sheet
}
