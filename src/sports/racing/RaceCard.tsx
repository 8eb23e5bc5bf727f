/*
 * Shows one race as a header followed by a row per runner with a price button. RaceCard subscribes
 * to the event while its page is on screen, takes the first displayed market and hands it to the
 * header for the each-way terms, and its runners, in a steady order, to the rows. The small form
 * is itself a button that opens the race and leaves out the toggles, the each-way terms and the
 * longer runner facts. Whether the verdict or a runner's preview is open is local state of the
 * header or the row, so it is lost when that part unmounts.
 */
import { observer } from 'mobx-react-lite'
import { useContext, useEffect, useState } from 'react'
import { Globals } from '@/base/Globals'
import type { EventNode, MarketNode, SelectionNode } from '@/core'
import { useStableOrder } from '@/sports/event/playerProps/useStableOrder'
import { openRace } from '@/sports/lists/openSport'
import { SelectionView } from '@/sports/price/SelectionView'
import { PageContext } from '@/ui/binding/PageContext'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { courseDescription, eachWayTerms, formOf, raceDay, raceTitle, runnersOf } from './raceTexts'
import { RunnerSilk } from './RunnerSilk'

interface Props {
  event: EventNode
  /** Shows the first three runners; a press opens the race. */
  isSmall?: boolean
}

/**
 * Unwraps the one-element list that useStableOrder works on. For an empty list the market is
 * undefined, and runnersOf then gives an empty array.
 */
const firstOf = ([market]: readonly MarketNode[]) => runnersOf(market)

/** A race with its runners and their prices. */
export const RaceCard = observer(function RaceCard({ event, isSmall = false }: Props) {
  const isOnScreen = useContext(PageContext)
  // Runs again when the page comes on screen or the card gets another event, so a card on a hidden
  // page does not subscribe by itself.
  useEffect(() => {
    if (isOnScreen) event.subscribe('full')
  }, [event, isOnScreen])
  // Undefined when no market is displayed. The card then still shows its header, without each-way
  // terms and without rows.
  const market = event.markets.find(({ isDisplayed }) => isDisplayed)
  // Runners that reorder on every price move would cause mis-taps.
  const runners = useStableOrder(market ? [market] : [], firstOf)
  // Must stay below the hooks above, as React needs the same hooks in the same order on every
  // render, including those of a hidden race.
  if (!event.displayed) return null

  const content = (
    <>
      <RaceHeader event={event} market={market} isSmall={isSmall} />
      {(isSmall ? runners.slice(0, 3) : runners).map((runner) => (
        <RunnerRow key={runner.id} runner={runner} isSmall={isSmall} />
      ))}
    </>
  )
  if (!isSmall) return <ThemedView style={styles.card}>{content}</ThemedView>
  // With accessible off, a screen reader does not merge the card into a single element, so the
  // price buttons inside stay reachable. The header's "Go to Race" button offers the card's own
  // press to those users.
  return (
    <ThemedButton accessible={false} style={styles.smallCard} onPress={() => openRace(event)}>
      {content}
    </ThemedButton>
  )
})

/**
 * Required makes isSmall mandatory here, and the market prop has to be passed even when it is
 * undefined, so a caller cannot forget it.
 */
const RaceHeader = observer(function RaceHeader({
  event,
  market,
  isSmall,
}: Required<Props> & { market: MarketNode | undefined }) {
  // Matters only on the full card: the small one has no toggle and keeps the blurb at one line.
  const [isExpanded, setIsExpanded] = useState(false)
  // Empty without each-way betting; otherwise a deduction of 1/4 and 3 places give "E/W (1/4, 3
  // Places)". The comparisons with '' below yield booleans, so no bare string ends up as the child
  // of a view.
  const terms = eachWayTerms(market)
  // A forecast, which a finished race makes wrong or stale.
  const blurb = (event.state !== 'COMPLETED' && event.blurb) || ''
  // The filter on the day and course line drops an empty course, so the text is "Tue 01/05, 1m 2f
  // Flat" or just "Tue 01/05", with no comma left over. An undefined numberOfLines lifts the limit
  // on the open blurb.
  return (
    <ThemedView style={styles.header}>
      <ThemedView style={styles.line}>
        <ThemedText accessibilityRole="header" numberOfLines={1} style={styles.title}>
          {raceTitle(event)}
        </ThemedText>
        {isSmall && (
          <ThemedButton
            accessibilityLabel={`Go to Race: ${raceTitle(event)}`}
            hitSlop={14}
            style={styles.line}
            onPress={() => openRace(event)}
          >
            <ThemedText style={styles.link}>Go to Race</ThemedText>
            <ThemedEntypoIcon name="chevron-right" size={16} style={styles.link} />
          </ThemedButton>
        )}
      </ThemedView>
      <ThemedText numberOfLines={1} style={styles.detail}>
        {[raceDay(event), courseDescription(event)].filter(Boolean).join(', ')}
      </ThemedText>
      {!isSmall && terms !== '' && <ThemedText style={styles.detail}>{terms}</ThemedText>}
      {blurb !== '' && (
        <ThemedView style={styles.verdict}>
          <ThemedView style={styles.verdictText}>
            <ThemedView style={styles.line}>
              <ThemedEntypoIcon name="megaphone" size={14} style={styles.link} />
              <ThemedText style={styles.verdictTitle}>THE VERDICT</ThemedText>
            </ThemedView>
            <ThemedText numberOfLines={isExpanded && !isSmall ? undefined : 1} style={styles.detail}>
              {blurb}
            </ThemedText>
          </ThemedView>
          {!isSmall && (
            <Toggle
              isOpen={isExpanded}
              openIcon="chevron-up"
              closedIcon="chevron-down"
              label="THE VERDICT"
              onPress={() => setIsExpanded(!isExpanded)}
            />
          )}
        </ThemedView>
      )}
    </ThemedView>
  )
})

type Chevron = 'chevron-up' | 'chevron-down' | 'chevron-right'

/**
 * Both icons are props because the same glyph means opposite things: chevron-down is the closed
 * state of the verdict but the open state of a runner.
 */
interface ToggleProps {
  isOpen: boolean
  openIcon: Chevron
  closedIcon: Chevron
  /**
   * Read out by screen readers, as the button itself holds nothing but an icon.
   */
  label: string
  onPress: () => void
}

/**
 * Keeps no state: the parent owns isOpen and flips it in onPress. The hitSlop of 10 on each side
 * makes the 24 by 24 box a touch area of 44 by 44.
 */
function Toggle({ isOpen, openIcon, closedIcon, label, onPress }: ToggleProps) {
  return (
    <ThemedButton
      accessibilityLabel={label}
      aria-expanded={isOpen}
      hitSlop={10}
      style={styles.toggle}
      onPress={onPress}
    >
      <ThemedEntypoIcon name={isOpen ? openIcon : closedIcon} size={16} style={styles.chevron} />
    </ThemedButton>
  )
}

/**
 * An observer of its own, so a change to something only this row reads renders the row again and
 * not the whole card.
 */
const RunnerRow = observer(function RunnerRow({ runner, isSmall }: { runner: SelectionNode; isSmall: boolean }) {
  // Rows are keyed by runner id, so an open preview moves along with its runner if the order
  // changes.
  const [isOpen, setIsOpen] = useState(false)
  // The defaults replace undefined fields: a missing jockey leaves a bare "J: ", and a missing
  // preview fails the test against '' below. The price history has no default, since any falsy
  // value shows as "--".
  const { id, name, racingPosition, racingJockey = '', racingTrainer = '', racingPreview = '', priceHistory } = runner
  return (
    <ThemedView style={styles.runner}>
      <ThemedView style={[styles.runnerLine, isSmall && styles.smallRunner]}>
        {!isSmall && (
          <ThemedView style={styles.position}>
            <ThemedText style={styles.number}>{racingPosition}</ThemedText>
            <Toggle
              isOpen={isOpen}
              openIcon="chevron-down"
              closedIcon="chevron-right"
              label={`${Globals.translate('event.runner_details')} ${name}`}
              onPress={() => setIsOpen(!isOpen)}
            />
          </ThemedView>
        )}
        <RunnerSilk silkPath={runner.silkPath} />
        <ThemedView style={styles.facts}>
          <ThemedText numberOfLines={2} style={styles.name}>
            {name}
          </ThemedText>
          <ThemedText numberOfLines={1} style={styles.detail}>
            J: {racingJockey}
          </ThemedText>
          {!isSmall && (
            <>
              <ThemedText numberOfLines={1} style={styles.detail}>
                T: {racingTrainer}
              </ThemedText>
              <ThemedText numberOfLines={1} style={styles.detail}>
                F: {formOf(runner)}
              </ThemedText>
            </>
          )}
        </ThemedView>
        <ThemedView style={isSmall ? styles.smallPrice : styles.price}>
          <SelectionView
            selectionId={id}
            version="v3"
            showName={false}
            index={1}
            selectionLength={1}
            isVertical={runner.event?.isVerticalDisplayed}
          />
          {!isSmall && <ThemedText style={styles.history}>{priceHistory ? `Was ${priceHistory}` : '--'}</ThemedText>}
        </ThemedView>
      </ThemedView>
      {!isSmall && isOpen && racingPreview !== '' && <ThemedText style={styles.preview}>{racingPreview}</ThemedText>}
    </ThemedView>
  )
})

/**
 * Colours that begin with @ are names from the theme, not literal values. The hidden overflow
 * clips the header's background to the card's rounded corners. smallRunner is applied after
 * runnerLine and so overrides it, lowering the minimum height from 84 to 52. The fixed price
 * widths keep the buttons of all rows in one column.
 */
const styles = createStyle({
  card: { margin: 8, borderRadius: 6, overflow: 'hidden', backgroundColor: '@dark1' },
  smallCard: { borderRadius: 6, overflow: 'hidden', backgroundColor: '@dark1' },
  header: { padding: 12, gap: 2, backgroundColor: '@dark3' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  title: { flex: 1, fontSize: 16, lineHeight: 20, fontWeight: '700', color: '@white' },
  link: { fontSize: 12, lineHeight: 16, fontWeight: '600', color: '@goldText' },
  detail: { fontSize: 12, lineHeight: 16, color: '@light2' },
  verdict: { marginTop: 6, flexDirection: 'row', alignItems: 'center', gap: 8 },
  verdictText: { flex: 1 },
  verdictTitle: { fontSize: 12, lineHeight: 16, fontWeight: '700', color: '@goldText' },
  toggle: { width: 24, height: 24, alignItems: 'center', justifyContent: 'center' },
  chevron: { color: '@light2' },
  runner: { borderTopWidth: 1, borderTopColor: '@dark4' },
  runnerLine: {
    minHeight: 84,
    paddingHorizontal: 8,
    paddingVertical: 8,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
  },
  smallRunner: { minHeight: 52, paddingVertical: 4 },
  position: { width: 24, alignItems: 'center' },
  number: { fontSize: 14, lineHeight: 18, fontWeight: '700', color: '@white' },
  facts: { flex: 1 },
  name: { fontSize: 14, lineHeight: 18, fontWeight: '600', color: '@white' },
  price: { width: 84 },
  smallPrice: { width: 70 },
  history: { fontSize: 10, lineHeight: 14, textAlign: 'center', color: '@light3' },
  preview: { paddingHorizontal: 12, paddingBottom: 10, fontSize: 12, lineHeight: 18, color: '@light2' },
})
