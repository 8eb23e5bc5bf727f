import { observer } from 'mobx-react-lite'
import type { ClassicBet } from '@/betslip/bets/ClassicBet'
import { classicBets } from '@/betslip/bets/classicBets'
import { classicStyles } from '@/betslip/classic/classicStyles'
import { OldOdds } from '@/betslip/classic/rows/OddsCell'
import { ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'
import { BetStakeInput } from './BetStakeInput'
import type { BetStakeInputProps } from './BetStakeInputPM'
import { EachWayCheckbox } from './EachWayCheckbox'

interface StakeBoxProps extends Pick<BetStakeInputProps, 'bet' | 'name' | 'isSPBet' | 'disabled'> {
  /** Empty for a starting price. */
  odds: string
  /** Empty without an odds boost. */
  boostedOdds: string
  /** The bets that its each-way box switches. */
  bets: readonly ClassicBet[]
}

/** The box under a list in layout v2: the bet's name and odds, its stake and each way. */
export const StakeBox = observer(function StakeBox({ odds, boostedOdds, bets, ...input }: StakeBoxProps) {
  return (
    <ThemedView style={classicStyles.stakeBox}>
      <ThemedView style={classicStyles.line}>
        <ThemedText style={[classicStyles.name, classicStyles.capitalised]}>
          {betTitle(input.name, input.isSPBet)}
        </ThemedText>
        <OldOdds odds={odds} />
        <ThemedText style={[classicStyles.odds, boostedOdds !== '' && classicStyles.struck]}>{odds}</ThemedText>
        {boostedOdds !== '' && (
          <>
            <ThemedText style={classicStyles.odds}>{boostedOdds}</ThemedText>
            <ThemedImage source="@spinwheel_odds_boost" style={classicStyles.badge} />
          </>
        )}
      </ThemedView>
      <ThemedView style={classicStyles.columns}>
        <BetStakeInput {...input} isPlain />
        {classicBets.containsFreebet && <ThemedImage source="@spinwheel_freebet" style={classicStyles.badge} />}
      </ThemedView>
      {bets.some(({ isEachWayAvailable }) => isEachWayAvailable) && <EachWayCheckbox bets={bets} isMultiple />}
    </ThemedView>
  )
})

/** The view capitalises each word. A starting price has no odds to follow the "@". */
export const betTitle = (name: string, isSPBet = false): string => `${name.toLowerCase()}${isSPBet ? '' : ' @'}`
