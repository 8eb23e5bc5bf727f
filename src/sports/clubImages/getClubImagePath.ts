import type { ImageSourcePropType } from 'react-native'
import { Globals } from '@/base/Globals'
import { clubImages, sharedClubs } from './clubImages'

/** Names come from the server, so one may be "constructor". */
const entry = <Value>(table: Readonly<Record<string, Value>> | undefined, name: string): Value | undefined =>
  table && Object.hasOwn(table, name) ? table[name] : undefined

/** A team's image, if its competition has images and the feature is on. */
export function getClubImagePath(
  sport: string,
  compName: string,
  teamName: string | undefined,
  table = clubImages,
): ImageSourcePropType | undefined {
  if (!teamName || !Globals.Features('nfl.helmets')) return undefined
  const competition = entry(sharedClubs, compName) ?? compName
  const set = Globals.Features('events.markets.useUpdatedClubImages') ? '_UPDATED' : ''
  // Only the first dot is removed: "st._louis_f.c." is stored as "st_louis_f.c.".
  const club = teamName.toLowerCase().replaceAll(' ', '_').replace('.', '')
  return entry(entry(entry(table, sport), competition + set), club)
}
