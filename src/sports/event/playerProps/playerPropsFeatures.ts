import { Globals } from '@/base/Globals'

const featureOf = <Value>(name: string) => Globals.Features<Value>(`eventPage.marketGroups.playerProps.${name}`)

/** Players of a team before "Show More". */
export const rowLimit = (): number =>
  featureOf('rowsLimitDisabled') ? Infinity : (featureOf<number>('rowsLimit') ?? 3)

/** The team stands below each player's name in place of a heading above the players. */
export const showTeamOnPlayer = (): boolean => Boolean(featureOf('showTeamNameOnPlayerName'))
