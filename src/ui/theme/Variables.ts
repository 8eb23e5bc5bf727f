import type { ImageStyle, TextStyle, ViewStyle } from 'react-native'
import { mergeLayers } from '@/config/mergeLayers'
import { skinRegistry } from '@/config/skinRegistry'
import { lazyRecord } from '@/ui/lazy/lazyRecord'
import { coreVariables } from './coreVariables'
import type { TokenReference } from './themedStyle'

type AnyStyle = ViewStyle & TextStyle & ImageStyle

/** A brand may change any value, so an entry has the type of its style property, not of the core's value. */
type Entry<Name, Value> = Value extends number
  ? number
  : Value extends boolean
    ? boolean
    : Value extends TokenReference
      ? TokenReference
      : Name extends keyof AnyStyle
        ? AnyStyle[Name]
        : Value extends undefined
          ? number | undefined
          : string

type Entries<Table> = {
  readonly [Name in keyof Table]: Table[Name] extends object ? Entries<Table[Name]> : Entry<Name, Table[Name]>
}

/** Brand-defined sizes, alignments and a few behavioural numbers, by component. Fixed for the life of the process. */
export const Variables: Entries<typeof coreVariables> = lazyRecord(
  () =>
    mergeLayers<Record<string, object>>(coreVariables, skinRegistry.skinVariables) as unknown as Entries<
      typeof coreVariables
    >,
)
