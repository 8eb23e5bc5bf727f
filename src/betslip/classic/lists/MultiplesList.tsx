/*
 * Reads the single bets and the combinations built from them out of classicBets and draws them as
 * one tab. The legs form one shared fragment, and the betslip.v2 feature then picks the frame
 * around it. Without v2, one scroll holds the legs and two headed groups. With v2, the legs scroll
 * alone and the combination rows stand below them. The component keeps no state of its own, so
 * stakes and choices stay on the bets handed to the rows.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { classicBets } from '@/betslip/bets/classicBets'
import type { SystemBet } from '@/betslip/bets/SystemBet'
import { classicStyles } from '@/betslip/classic/classicStyles'
import { ListScroll } from '@/betslip/classic/ListScroll'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedScrollView, ThemedText, ThemedView } from '@/ui/theme/themed'
import { DateGroupedBetList, HoldToRemove } from './DateGroupedBetList'
import { CombiBetItemV2, SystemBetItem, SystemBetItemV2 } from './SystemBetItem'

interface MultiplesListProps {
  showCombiBets?: boolean
  showSystemBets?: boolean
}

/** The selections as legs, then the bets that combine them. Layout v2 fixes those bets under the scrolling legs. */
export const MultiplesList = observer(function MultiplesList({ showCombiBets, showSystemBets }: MultiplesListProps) {
  // A flag that is left out counts as off and gives an empty list, which draws neither rows nor a
  // header further down.
  const combiBets = showCombiBets ? classicBets.combiBets : []
  const systemBets = showSystemBets ? classicBets.filteredSystemBets : []
  const legs = (
    <>
      <HoldToRemove />
      <DateGroupedBetList bets={classicBets.singleBets} grouped={false} hideStake isMultiple />
    </>
  )
  if (!Globals.Features('betslip.v2'))
    return (
      <ListScroll>
        {legs}
        <SystemBetGroup headerText={Globals.translate('betslip.combi_bets.name')} bets={combiBets} />
        <SystemBetGroup headerText={Globals.translate('betslip.system_bets')} bets={systemBets} />
      </ListScroll>
    )
  // The system bets get their own scroll, capped at 270 high and barred from growing, so a long
  // list cannot push the legs out of view. The last row is found by identity, which works because
  // both sides come from the same array.
  return (
    <>
      <ListScroll>{legs}</ListScroll>
      {combiBets.map((bet) => (
        <CombiBetItemV2 key={bet.id} item={bet} />
      ))}
      {systemBets.length > 0 && (
        <ThemedScrollView keyboardShouldPersistTaps="handled" style={styles.systemBets}>
          {systemBets.map((bet) => (
            <SystemBetItemV2 key={bet.id} item={bet} isLast={bet === systemBets.at(-1)} />
          ))}
        </ThemedScrollView>
      )}
    </>
  )
})

/**
 * Not an observer itself: it redraws together with MultiplesList, while each SystemBetItem tracks
 * its own bet.
 */
function SystemBetGroup({ headerText, bets }: { headerText: string; bets: readonly SystemBet[] }) {
  if (!bets.length) return null
  return (
    <>
      <ThemedView style={classicStyles.headerBar}>
        <ThemedText accessibilityRole="header" style={styles.header}>
          {headerText}
        </ThemedText>
      </ThemedView>
      {bets.map((bet) => (
        <SystemBetItem key={bet.id} item={bet} />
      ))}
    </>
  )
}

const styles = createStyle({
  header: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: '@white' },
  systemBets: { flexGrow: 0, maxHeight: 270, borderTopWidth: 1, borderTopColor: '@bc1', backgroundColor: '@dark1' },
})
