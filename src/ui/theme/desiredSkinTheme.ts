import type { ImageURISource } from 'react-native'
import { isRecord, mergeLayers } from '@/config/mergeLayers'
import { skinRegistry } from '@/config/skinRegistry'
import { lazyRecord } from '@/ui/lazy/lazyRecord'
import { baseTheme, bigRecord, withColors } from './baseTheme'
import type { componentTokens } from './componentTokens'
import type { Color } from './palette'
import type { ColorToken, ComponentToken, ImageToken, SizeToken } from './tokenNames'

/** Colours are typed as strings and sizes as numbers, whatever this brand's value; keywords keep their own type. */
type Read<Value> = Value extends number
  ? number
  : Value extends Color
    ? string
    : Value extends undefined
      ? string | undefined
      : Value

export type Theme = Readonly<
  Record<ColorToken | 'skinTitle', string> &
    Record<SizeToken, number> &
    Record<ImageToken, ImageURISource> & { [Name in ComponentToken]: Read<(typeof componentTokens)[Name]> } & {
      /** Countries in which this skin may be used, as the device's geocoder names them. */
      locations?: readonly string[]
    }
>

type Table = Readonly<Record<string, unknown>>

let table: Table | undefined

/** Token values by name. Built on first use, when the jurisdiction's layers are known, and then fixed for the process. */
export function themeTable(): Table {
  return (table ??= buildTable())
}

function buildTable(): Table {
  const skin = skinRegistry.skinStyles
  const colors = { ...baseTheme.color, ...skin.color }
  const merged = bigRecord<unknown>()
  const groups: readonly (Table | undefined)[] = [
    colors,
    withColors(skin.controlColors, colors),
    skin.buttonBorders,
    skin.fontSizes,
    skin.logoSize,
    skin.images,
    skin.icons,
    baseTheme.components(colors),
    // Last, so that a component token overrides a palette colour of the same name.
    withColors(skin.componentThemes, colors),
    { skinTitle: skin.skinTitle },
  ]
  for (const group of groups) {
    for (const name in group) {
      const [under, over] = [merged[name], group[name]]
      merged[name] = isRecord(under) && isRecord(over) ? mergeLayers(under, over) : over
    }
  }
  return merged
}

/** The theme, for code that needs a value outside a style. Undefined tokens read as `undefined`. */
export const desiredSkinTheme = lazyRecord(() => themeTable() as Theme)
