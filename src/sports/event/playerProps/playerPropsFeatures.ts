import { Globals } from '@/base/Globals'

const playerProps = () => Globals.Features('eventPage.marketGroups.playerProps')

/** Players of a team before "Show More". */
export const rowLimit = (): number => (playerProps().rowsLimitDisabled ? Infinity : playerProps().rowsLimit)

/** Shows the team under each player's name instead of as a heading. */
export const showTeamOnPlayer = (): boolean => playerProps().showTeamNameOnPlayerName
