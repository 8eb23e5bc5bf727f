/*
 * Draws one bet as a card: a header strip with its status, a row for each leg, the bet's id, and a
 * footer with odds, stakes and returns. On the cash-out tab the cash-out block follows below the
 * card. All texts and the choice of colours come from a model made from the props in the same
 * draw, so this code only lays them out. The leg rows are observers of their own and receive just
 * their leg and two flags.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { CashoutV2 } from '@/mybets/cashout/CashoutV2'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'
import { MyBetCardPM, type MyBetCardProps } from './MyBetCardPM'
import { MyBetPart } from './MyBetPart'

/**
 * The leg rows are keyed by place, but the cash-out block by bet id: when the list reuses this
 * card for another bet, the rows stay mounted while the block is made anew and keeps nothing of
 * the earlier bet.
 */
export const MyBetCard = observer(function MyBetCard(props: MyBetCardProps) {
  // Not memoised: the constructor copies two fields, and the work is done by the getters when they
  // are read.
  const pm = new MyBetCardPM(props)
  // This runs the getters inside the observed draw, so a change in an observable that they read
  // redraws the card. Each read computes again, which is why the values used several times below
  // are taken out once.
  const { bet, headerColor, headerText, enhancement, boostedOdds } = pm
  // Follows the bet and not the enhancement on display, so a boosted bet that shows its insurance
  // message has that in the boost colour too. For other bets the value is falsy, which a style
  // array skips.
  const boost = bet.boosted && styles.boost
  return (
    <ThemedView style={styles.row}>
      <ThemedView style={styles.card}>
        <ThemedView style={[styles.header, headerColor && styles[headerColor]]}>
          <ThemedText
            accessibilityRole="header"
            style={[styles.heading, bet.isSettled && styles.settledHeading, headerColor && styles.headingOnColor]}
          >
            {headerText[0]}
            <ThemedText style={!headerColor && styles.semiBold}>{headerText[1]}</ThemedText>
          </ThemedText>
        </ThemedView>

        {bet.betParts.map((leg, place) => (
          // By place, so that a recycled card keeps its rows.
          <MyBetPart key={place} betPart={leg} isEachWay={pm.isEachWay} isOpen={!bet.isSettled} />
        ))}

        <ThemedView style={[styles.line, styles.idLine]}>
          <ThemedText style={styles.id}>{Globals.translate('mybetitem.betid.label')}</ThemedText>
          <ThemedText style={styles.id}>{bet.id}</ThemedText>
        </ThemedView>

        <ThemedView style={styles.footer}>
          <ThemedView style={[styles.line, styles.oddsLine]}>
            <ThemedView style={styles.group}>
              <ThemedText style={styles.strong}>{pm.foldsOrRacingMessage}</ThemedText>
              {enhancement && (
                <>
                  <ThemedImage source={enhancement.icon} style={styles.icon} />
                  <ThemedText style={[styles.message, boost]}>{enhancement.message}</ThemedText>
                </>
              )}
            </ThemedView>
            <ThemedView style={styles.group}>
              <ThemedText style={styles.strong}>{pm.formattedOdds}</ThemedText>
              {boostedOdds ? <ThemedText style={[styles.strong, styles.boost]}>{boostedOdds}</ThemedText> : null}
            </ThemedView>
          </ThemedView>
          <ThemedView style={[styles.line, styles.payoutLine]}>
            <ThemedView>
              {pm.stakeLines.map(([label, amount]) => (
                <ThemedText key={label} style={styles.label}>
                  {`${label}  `}
                  <ThemedText style={styles.strong}>{amount}</ThemedText>
                </ThemedText>
              ))}
            </ThemedView>
            <ThemedText style={styles.label}>
              {'Total Returns  '}
              <ThemedText style={[styles.strong, boost]}>{pm.payoutText}</ThemedText>
            </ThemedText>
          </ThemedView>
        </ThemedView>
      </ThemedView>
      {props.isCashout && <CashoutV2 key={bet.id} betId={bet.id} autoReloadBets={false} />}
    </ThemedView>
  )
})

/**
 * The keys lost, won and cashed are looked up by the model's headerColor, so they must be renamed
 * together with its values. Later styles win in an array: headingOnColor comes last in the header
 * and therefore overrides the size of the plain heading.
 */
const styles = createStyle({
  row: { paddingHorizontal: 12, paddingBottom: 16 },
  card: { borderRadius: 6, overflow: 'hidden', backgroundColor: '@dark1' },
  header: { minHeight: 40, paddingHorizontal: 12, justifyContent: 'center', backgroundColor: '@dark3' },
  lost: { backgroundColor: '#bf001d' },
  won: { backgroundColor: '#2ca72b' },
  cashed: { backgroundColor: '#1782f0' },
  heading: { fontSize: 14, fontWeight: '700', color: '@up' },
  semiBold: { fontWeight: '600' },
  settledHeading: { color: '@white' },
  // White on these fills has enough contrast only as large text.
  headingOnColor: { fontSize: 19, color: '@white' },
  line: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 12,
  },
  idLine: { paddingVertical: 8, paddingHorizontal: 12 },
  id: { fontSize: 12, lineHeight: 16, color: '@light2' },
  footer: { paddingHorizontal: 12, backgroundColor: '@betslipMenuContainerBgColor' },
  oddsLine: { paddingVertical: 8, borderBottomWidth: 1, borderBottomColor: '@dark4' },
  group: { minHeight: 30, flexDirection: 'row', alignItems: 'center', gap: 8 },
  icon: { width: 27, height: 30, resizeMode: 'contain' },
  message: { fontSize: 12, fontWeight: '700' },
  strong: { fontSize: 15, fontWeight: '700', color: '@white' },
  boost: { color: '#fdc92d' },
  payoutLine: { paddingVertical: 12 },
  label: { fontSize: 13, lineHeight: 22, color: '@light2' },
})
