/*
 * Shows the whole slip as one flat, virtualized list. `slipRows` turns the bets into rows, and a
 * row's kind picks its component, so a bet with many legs is spread over several rows and need not
 * render in full. Alongside, the list keeps the field being typed into above whatever takes up the
 * lower part of the screen: it measures the field and its own frame and scrolls by the overlap.
 */
import { LegendList, type LegendListRef } from '@legendapp/list/react-native'
import { observer } from 'mobx-react-lite'
import { useCallback, useEffect, useRef, type ReactElement, type ReactNode } from 'react'
import { StyleSheet, View, type HostInstance } from 'react-native'
import { Globals } from '@/base/Globals'
import { core } from '@/core'
import { device } from '@/platform/device'
import { pressesWhileTyping } from '@/ui/controls/pressesWhileTyping'
import { LiveRegion } from '@/ui/feedback/LiveRegion'
import { StatusBlock } from '@/ui/feedback/StatusBlock'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText } from '@/ui/theme/themed'
import { LegRow, MultiBetFooter } from './cards/MultiBetCard'
import { SingleBetCard } from './cards/SingleBetCard'
import { TeaserHeader, TeaserLeg } from './cards/TeaserBetCard'
import { SectionHeader } from './SectionHeader'
import { slipRows, type SlipRow } from './slipRows'
import { customKeypadStore } from './stake/customKeypadStore'
import { StakeAllSingles } from './stake/StakeAllSingles'

/**
 * Has no default on purpose of the types: under strict checks, a new row kind without a case fails
 * to compile.
 */
function drawRow(row: SlipRow): ReactElement {
  switch (row.kind) {
    case 'section':
      return <SectionHeader type={row.type} first={row.first} bets={row.bets} />
    case 'single':
      return <SingleBetCard item={row.bet} />
    case 'stakeAll':
      return <StakeAllSingles />
    case 'leg':
      // Spread, so that the memoized `LegRow` compares the leg's values one by one. A rebuilt leg
      // object with equal values causes no re-render.
      return <LegRow {...row.leg} />
    case 'teaser':
      return <TeaserHeader bet={row.bet} />
    case 'teaserLeg':
      return <TeaserLeg bet={row.bet} selection={row.selection} />
    case 'bet':
      return <MultiBetFooter bet={row.bet} />
  }
}

/**
 * Only a first guess for rows that haven't been measured yet.
 */
const usualHeight = 145
/** Slightly beyond the viewport, so that a slow scroll never shows a blank. */
const drawDistance = 40
/** Between a field and the keypad. */
const margin = 18
/**
 * Read once at load and used as an estimate until the real layout is known: a window 800 high
 * gives 560.
 */
const listSize = { width: device.window.width, height: device.window.height * 0.7 }

/** Keypad and messages take half the screen, so the focused field is scrolled out from behind them. */
function useFieldInView() {
  const list = useRef<LegendListRef>(null)
  const frame = useRef<HostInstance>(null)
  // Has to be read during an observer's render, as in `SlipList`; that is what brings a newly
  // focused field here.
  const { input } = customKeypadStore
  const showField = useCallback(() => {
    // Measuring answers through callbacks, so the frame is measured inside the field's. Both use
    // window coordinates and can be compared directly.
    input?.measureInWindow((_x, y, _width, height) =>
      frame.current?.measureInWindow((_left, top, _frameWidth, room) => {
        // A field at 600 that is 48 high needs room down to 666 with the margin. In a frame from
        // 100 to 600 that leaves 66 hidden, and the list scrolls 66 further. Zero or less means
        // the field is already clear, and the list stays put.
        const hidden = y + height + margin - (top + room)
        if (hidden > 0 && list.current)
          void list.current.scrollToOffset({ offset: list.current.getState().scroll + hidden, animated: false })
      }),
    )
  }, [input])
  // `showField` changes with the input, so this runs for each newly focused field. The frame's
  // `onLayout` covers the other case, where the field stays and the room shrinks.
  useEffect(showField, [showField])
  return { list, frame, showField }
}

/** All bets on the slip. Only visible rows render, and only changed ones re-render. */
export const SlipList = observer(function SlipList({ footer }: { footer: ReactNode }) {
  const { list, frame, showField } = useFieldInView()
  return (
    <View ref={frame} onLayout={showField} style={fill}>
      <LegendList
        ref={list}
        data={slipRows(core.betslip.betslip)}
        keyExtractor={({ key }) => key}
        getItemType={({ kind }) => kind}
        renderItem={({ item }) => drawRow(item)}
        estimatedItemSize={usualHeight}
        estimatedListSize={listSize}
        drawDistance={drawDistance}
        // The focused field must never be recycled for another bet.
        recycleItems={false}
        ListEmptyComponent={
          <StatusBlock
            icon="receipt"
            title={Globals.translate('betslip.empty')}
            text={Globals.translate('betslip.empty_hint')}
          />
        }
        ListFooterComponent={
          <>
            {core.betslip.areLegsRelated && <RelatedLegsNote />}
            {footer}
          </>
        }
        {...pressesWhileTyping}
        showsVerticalScrollIndicator={false}
        style={fill}
      />
    </View>
  )
})

/** Why there is no parlay. */
function RelatedLegsNote() {
  const text = Globals.translate('betslip.error.contingency_rule_cannot_combine_related_markets')
  return (
    <LiveRegion says={text} style={styles.note}>
      <ThemedText style={styles.noteText}>{text}</ThemedText>
    </LiveRegion>
  )
}

const { fill } = StyleSheet.create({ fill: { flex: 1 } })

const styles = createStyle({
  note: { paddingVertical: 10, paddingHorizontal: 12 },
  noteText: { fontSize: 13, lineHeight: 18, fontWeight: '600', color: '@goldText' },
})
