/*
 * Shows the races of a meeting as a horizontal strip of tabs, with the current race scrolled into
 * view. The presenter's `pm` decides between spinner and strip and supplies each tab's texts,
 * active flag and `open` action. Scrolling is driven by layout: the active tab reports its
 * position once it is measured, and `reveal` moves the strip there.
 */
import { useRef } from 'react'
import type { LayoutChangeEvent, ScrollViewInstance } from 'react-native'
import { presenter } from '@/ui/binding/presenter'
import { Blank } from '@/ui/controls/Blank'
import { ActivitySpinner } from '@/ui/feedback/ActivitySpinner'
import { SubPageHeader } from '@/ui/header/SubPageHeader'
import { Strip } from '@/ui/layout/Strip'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedText, ThemedView } from '@/ui/theme/themed'
import { RacingCompetitionHeaderPM } from './RacingCompetitionHeaderPM'

/** Leaves part of the race before it in view. */
const lead = 48
const centred = { marginTop: 0 }
const tabs = { paddingHorizontal: 15, alignItems: 'center', gap: 8 } as const

export const RacingCompetitionHeader = presenter(RacingCompetitionHeaderPM, function RacingCompetitionHeader({ pm }) {
  // Empty while the spinner stands in for the strip, hence the optional call in `reveal`.
  const strip = useRef<ScrollViewInstance>(null)
  // An active tab at x 200 scrolls the strip to 152. The first one sits at 15, the strip's
  // padding, and 15 - 48 is held at 0 so that the strip does not scroll before its start. Without
  // animation the strip simply appears in place.
  const reveal = ({ nativeEvent }: LayoutChangeEvent) =>
    strip.current?.scrollTo({ x: Math.max(0, nativeEvent.layout.x - lead), animated: false })
  return (
    <>
      <SubPageHeader title={pm.compName} />
      <ThemedView style={styles.bar}>
        {pm.loading ? (
          <ActivitySpinner size="small" style={centred} />
        ) : (
          <Strip ref={strip} accessibilityRole="tablist" contentContainerStyle={tabs}>
            {pm.eventTabs.map(({ id, title, day, active, open }) => (
              <ThemedButton
                key={id}
                accessibilityRole="tab"
                aria-selected={active}
                style={[styles.tab, active && styles.activeTab]}
                onLayout={active ? reveal : undefined}
                onPress={open}
              >
                <ThemedText style={styles.time}>{title}</ThemedText>
                <Blank />
                <ThemedText style={styles.day}>{day}</ThemedText>
              </ThemedButton>
            ))}
          </Strip>
        )}
      </ThemedView>
    </>
  )
})

/**
 * The bar's fixed height keeps the page below from moving when the spinner gives way to the tabs.
 * Each tab has a border, coloured like its background unless active, so activating one does not
 * resize it.
 */
const styles = createStyle({
  bar: { height: 51, justifyContent: 'center', backgroundColor: '@dark0' },
  tab: {
    minWidth: 60,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 6,
    borderColor: '@dark3',
    backgroundColor: '@dark3',
  },
  activeTab: { borderColor: '@bc1', backgroundColor: '@dark5' },
  time: { fontSize: 14, lineHeight: 18, fontWeight: '600' },
  day: { fontSize: 10, lineHeight: 14, color: '@light2' },
})
