/*
 * Building blocks for the inner pages: a padded page, a titled group, a radio button, a gate that
 * waits for the limits and a line that reports a save. Page, group and button depend on their
 * props alone. The gate and the line read shared state instead, so a page can place them without
 * passing any data.
 */
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { Globals } from '@/base/Globals'
import { useShownOutcome } from '@/safer-gambling/parts/useShownOutcome'
import { selfLimitsStore } from '@/safer-gambling/selfLimitsStore'
import { useAnnouncement } from '@/ui/feedback/LiveRegion'
import { LoadState } from '@/ui/feedback/LoadState'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedText, ThemedView } from '@/ui/theme/themed'

/**
 * The gap spaces the children, so they need no outer margins of their own.
 */
export function InnerPage({ children }: { children: ReactNode }) {
  return <ThemedView style={styles.page}>{children}</ThemedView>
}

/** Its children show once the limits are known. */
export function WhenLoaded({ children }: { children: ReactNode }) {
  // The children are mounted only when LoadState calls the function. The caller has already built
  // their elements by then, so the limits must be read inside a child component, not in the JSX
  // that is passed in.
  return (
    <LoadState of={selfLimitsStore.limits} errorTitle={Globals.translate('self_exclusion.not_loaded')}>
      {() => children}
    </LoadState>
  )
}

/**
 * The heading serves twice, as visible text and as the name of the group for screen readers.
 */
export function Box({ heading, children }: { heading: string; children: ReactNode }) {
  return (
    <ThemedView role="group" aria-label={heading} style={styles.box}>
      <ThemedText style={styles.heading}>{heading}</ThemedText>
      {children}
    </ThemedView>
  )
}

/**
 * An Option keeps no state: the caller says whether it is chosen and decides what a press does,
 * including a press on the chosen one.
 */
interface OptionProps {
  label: string
  isChosen: boolean
  onPress: () => void
}

/**
 * A label may contain a line break for layout, which becomes a space in the spoken label. A string
 * pattern replaces just the first match, so a second break would remain.
 */
export function Option({ label, isChosen, onPress }: OptionProps) {
  return (
    <ThemedButton
      accessibilityRole="radio"
      accessibilityLabel={label.replace('\n', ' ')}
      aria-checked={isChosen}
      style={[styles.option, isChosen && styles.chosen]}
      onPress={onPress}
    >
      <ThemedText style={[styles.optionText, isChosen && styles.chosenText]}>{label}</ThemedText>
    </ThemedButton>
  )
}

/** The outcome of the last save. It stays until the next one, or until the page is left. */
export const ResultLine = observer(function ResultLine({ successText }: { successText?: string }) {
  const outcome = useShownOutcome()
  const isSaved = outcome?.kind === 'saved'
  // A page's own success text wins, but only after a save that worked. A failure falls through to
  // the outcome's own text, and so does a success for which the page gave no text. Without an
  // outcome the result is undefined.
  const text = (isSaved && successText) || outcome?.text
  // Must stay above the early return, as React needs the same hooks in the same order on each
  // render. It therefore also runs when there is no text.
  useAnnouncement(text)
  if (!text) return null
  return (
    <ThemedText role="alert" style={[styles.result, isSaved && styles.success]}>
      {text}
    </ThemedText>
  )
})

/**
 * The result is coloured as a failure by default. The success style comes later in its array and
 * overrides that, as the chosen styles do for an option.
 */
const styles = createStyle({
  page: { padding: 16, gap: 16 },
  box: { padding: 12, gap: 12, borderRadius: 6, borderWidth: 1, borderColor: '@dark4', backgroundColor: '@dark1' },
  heading: { fontSize: 14, lineHeight: 20, fontWeight: '700', textAlign: 'center' },
  option: {
    flexGrow: 1,
    minHeight: 48,
    padding: 8,
    justifyContent: 'center',
    borderRadius: 6,
    borderWidth: 1,
    borderColor: '@dark7',
  },
  chosen: { borderColor: '@bc1', backgroundColor: '@bc1' },
  optionText: { fontSize: 14, lineHeight: 20, fontWeight: '600', textAlign: 'center' },
  chosenText: { color: '@black' },
  result: { fontSize: 14, lineHeight: 20, fontWeight: '700', textAlign: 'center', color: '@down' },
  success: { color: '@up' },
})
