import { Globals } from '@/base/Globals'
import { core } from '@/core'
import { legName } from '@/core/betslip/legName'

/** What a press on "Accept and Place Bet" accepts: a new line makes it another bet. */
export function movedText(): string {
  const names = core.betslip.betslip.singles.flatMap(({ movedLegs }) => movedLegs.map(legName)).join(', ')
  return names
    ? Globals.translate('betslip.line_moved', '', { names })
    : Globals.translate('betslip.error.live_odds_decrease')
}
