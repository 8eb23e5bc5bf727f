import { Globals } from '@/base/Globals'

const playerProps = () => Globals.Features('eventPage.marketGroups.playerProps')

/** Players of a team before "Show More". */
export const rowLimit = (): number => (playerProps().rowsLimitDisabled ? Infinity : playerProps().rowsLimit)

/** The team stands below each player's name in place of a heading above the players. */
export const showTeamOnPlayer = (): boolean => playerProps().showTeamNameOnPlayerName
