import { observer } from 'mobx-react-lite'
import { useMemo } from 'react'
import { StyleSheet } from 'react-native'
import { ThemedScrollView } from '@/ui/theme/themed'
import { HighlightCard } from './HighlightCard'
import { HighlightsDisplayPM, type HighlightsDisplayProps } from './HighlightsDisplayPM'

/** A strip of cards, the next event first. */
export const HighlightsDisplay = observer(function HighlightsDisplay({ events, marketTypes }: HighlightsDisplayProps) {
  const pm = useMemo(() => new HighlightsDisplayPM({ events, marketTypes }), [events, marketTypes])
  const { keyMarket } = pm
  return (
    <ThemedScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={strip}>
      {pm.events.map((event) => (
        <HighlightCard key={event.id} event={event} keyMarket={keyMarket} />
      ))}
    </ThemedScrollView>
  )
})

const { strip } = StyleSheet.create({ strip: { paddingHorizontal: 8, gap: 8 } })
