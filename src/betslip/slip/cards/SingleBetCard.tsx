/*
 * Lays out the card of a bet by its first selection: what is bet on, price, start time, stake,
 * rejection and bonus. The overlay wraps the whole card, so a suspended selection blocks the stake
 * and the bonus along with the rest. The strip's remove button then hides itself and the overlay
 * brings its own, which is there even if the strip is left out.
 */
import dayjs from 'dayjs'
import { observer } from 'mobx-react-lite'
import { betslipPackageColors as colors } from '@/betslip/slip/betslipPackageColors'
import { BetRejection } from '@/betslip/slip/footer/BetRejection'
import { BonusSelector } from '@/betslip/slip/stake/BonusSelector'
import { StakeRow } from '@/betslip/slip/stake/StakeRow'
import type { Bet, EventNode } from '@/core'
import { legName } from '@/core/betslip/legName'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { OddsDisplay } from './OddsDisplay'
import { RemoveButton } from './RemoveButton'
import { SelectionRow } from './SelectionRow'
import { SuspendedOverlay } from './SuspendedOverlay'

interface SingleBetCardProps {
  item: Bet
  /** The quick bet is closed in other ways than by removing its selection. */
  hideClose?: boolean
  hideBonus?: boolean
}

/**
 * Without the close strip the card also drops its bottom line, has 4 instead of 12 below its
 * content and passes isWide to the stake row.
 */
export const SingleBetCard = observer(function SingleBetCard({ item, hideClose, hideBonus }: SingleBetCardProps) {
  const [selection] = item.selections
  // A bet without selections shows nothing, as the overlay and the parts in it need one.
  if (!selection) return null
  return (
    <SuspendedOverlay selection={selection} closeOnLeft>
      <ThemedView style={[styles.card, !hideClose && styles.listed]}>
        <ThemedView style={[styles.content, hideClose && styles.low]}>
          <ThemedView style={styles.selection}>
            <SelectionRow selection={selection} />
            <ThemedView style={styles.right}>
              <OddsDisplay bet={item} />
              <StartTime event={selection.event} />
            </ThemedView>
          </ThemedView>
          <StakeRow bet={item} owner={legName(selection)} isWide={hideClose} />
          <BetRejection bet={item} />
          {!hideBonus && <BonusSelector bet={item} />}
        </ThemedView>
        {!hideClose && (
          <ThemedView style={styles.strip}>
            <RemoveButton selection={selection} />
          </ThemedView>
        )}
      </ThemedView>
    </SuspendedOverlay>
  )
})

const StartTime = observer(function StartTime({ event }: { event: EventNode | undefined }) {
  // In English and by the device's own clock, where `displayTime` follows the brand's zone.
  const start = event?.eventTime ? dayjs(event.eventTime).locale('en') : undefined
  // Without a start time both texts stay mounted but empty: the optional chain skips toUpperCase
  // as well. A start at 19:30 on the device's clock reads "7:30 PM".
  return (
    <>
      <ThemedText style={styles.time}>{start?.format('MMM DD, YYYY').toUpperCase()}</ThemedText>
      <ThemedText style={styles.time}>{start?.format('h:mm A')}</ThemedText>
    </>
  )
})

/**
 * The strip has a fixed width of 44, so the content doesn't widen when its button hides.
 */
const styles = createStyle({
  card: { flexDirection: 'row' },
  listed: { borderBottomWidth: 1, borderBottomColor: colors.bg3 },
  content: { flex: 1, minWidth: 0, paddingTop: 10, paddingHorizontal: 12, paddingBottom: 12, gap: 10 },
  low: { paddingBottom: 4 },
  selection: { flexDirection: 'row', gap: 8 },
  right: { marginTop: -1, alignItems: 'flex-end' },
  time: { fontSize: 11, lineHeight: 16, textAlign: 'right', color: colors.text.secondary },
  strip: { width: 44, backgroundColor: colors.bg2 },
})
