import { observer } from 'mobx-react-lite'
import { useMemo } from 'react'
import { StyleSheet } from 'react-native'
import { useIsPainted } from '@/ui/layout/useIsPainted'
import { ThemedScrollView } from '@/ui/theme/themed'
import { HighlightCard } from './HighlightCard'
import { HighlightsDisplayPM, type HighlightsDisplayProps } from './HighlightsDisplayPM'

/** As many as a phone shows. */
const cardsInView = 2

/** A strip of cards, the next event first. */
export const HighlightsDisplay = observer(function HighlightsDisplay({ events, marketTypes }: HighlightsDisplayProps) {
  const pm = useMemo(() => new HighlightsDisplayPM({ events, marketTypes }), [events, marketTypes])
  const { keyMarket } = pm
  const drawn = useIsPainted() ? pm.events : pm.events.slice(0, cardsInView)
  return (
    <ThemedScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={strip}>
      {drawn.map((event) => (
        <HighlightCard key={event.id} event={event} keyMarket={keyMarket} />
      ))}
    </ThemedScrollView>
  )
})

const { strip } = StyleSheet.create({ strip: { paddingHorizontal: 8, gap: 8 } })
