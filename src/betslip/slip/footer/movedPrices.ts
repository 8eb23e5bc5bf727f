/*
 * Joins the staked bets whose price has moved into one text, with the accepted and the current
 * price converted alike. It is empty if none has moved.
 */
import { Globals } from '@/base/Globals'
import { core } from '@/core'
import { legName } from '@/core/betslip/legName'

/** "Gulls from -110 to -120": what "Accept odds changes" accepts, apart from lines. */
export function movedPrices(): string {
  const odds = (price: number) => core.sports.oddsConverter.convertDecimalTo(price)
  return core.betslip.stakedBets
    .filter(({ priceIncreased, priceDecreased }) => priceIncreased || priceDecreased)
    .map(({ selections, name, acceptedPrice, price }) => {
      // Two are enough to tell: a single leg goes by legName, other bets by their own name.
      const [leg, another] = selections
      const params = { name: leg && !another ? legName(leg) : name, from: odds(acceptedPrice), to: odds(price) }
      return Globals.translate('betslip.price_moved', '', params)
    })
    .join(', ')
}
