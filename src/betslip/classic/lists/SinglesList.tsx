/*
 * Shows the single bets in a scroll and, in layout v2, puts a group stake under it. The list and
 * SinglesGroupPM both read classicBets.singleBets, so rows and group cover the same bets.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { classicBets } from '@/betslip/bets/classicBets'
import { ListScroll } from '@/betslip/classic/ListScroll'
import { PresetStakePanel } from '@/betslip/classic/stake/PresetStakePanel'
import { StakeBox } from '@/betslip/classic/stake/StakeBox'
import { presenter } from '@/ui/binding/presenter'
import { DateGroupedBetList } from './DateGroupedBetList'
import { SinglesGroupPM } from './SinglesGroupPM'

/** The singles, by day. Layout v2 lists them as they were added, above one stake for all. */
export const SinglesList = observer(function SinglesList() {
  const bets = classicBets.singleBets
  const isV2 = Globals.Features('betslip.v2')
  // In v2 a lone single hides its row stake, because pm.bet hands that bet to the StakeBox below.
  // With two singles pm.bet is undefined and the rows keep their own stakes.
  return (
    <>
      <ListScroll>
        <DateGroupedBetList bets={bets} grouped={!isV2} hideStake={isV2 && bets.length === 1} />
      </ListScroll>
      {isV2 && <SinglesGroup />}
    </>
  )
})

/**
 * A preset amount goes through pm.onStakeChange to the stake of all singles, not to one bet.
 */
const SinglesGroup = presenter(SinglesGroupPM, function SinglesGroup({ pm }) {
  return (
    <>
      {!Globals.Features('betslip.suspendedDesign') && (
        <PresetStakePanel name={pm.name} stakeChange={pm.onStakeChange} />
      )}
      <StakeBox
        name={pm.name}
        bet={pm.bet}
        bets={pm.bets}
        odds={pm.formattedOdds}
        boostedOdds={pm.boostedOdds}
        isSPBet={pm.hasSPBets}
        disabled={pm.disableInput}
      />
    </>
  )
})
