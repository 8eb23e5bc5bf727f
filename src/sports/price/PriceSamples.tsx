import { useState } from 'react'
import { core, EventNode, MarketNode, SelectionNode } from '@/core'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { PriceBlock } from './PriceBlock'
import { PriceBlockPM } from './PriceBlockPM'
import { PriceBlockV2 } from './PriceBlockV2'

interface Sample {
  as: string
  /** In millionths of the decimal price. */
  price: number
  line?: number
  /** The price before a move. */
  before?: number
  selected?: boolean
}

const inLists: readonly Sample[] = [
  { as: 'Price', price: 1_910_000, line: -3.5 },
  { as: 'On slip', price: 1_910_000, line: -3.5, selected: true },
  { as: 'Up', price: 2_401_000, before: 2_300_000 },
  { as: 'Down', price: 1_801_000, before: 1_910_000 },
  { as: 'Suspended', price: -1_910_000, line: 1 },
  { as: 'On slip, up', price: 2_401_000, before: 2_300_000, selected: true },
]

const onEventPage: readonly Sample[] = [
  { as: 'Price', price: 1_910_000 },
  { as: 'On slip', price: 1_910_000, selected: true },
  { as: 'Suspended', price: -1_910_000 },
  { as: 'Up', price: 1_953_000, before: 1_910_000 },
  { as: 'Down', price: 1_834_000, before: 1_910_000 },
  { as: 'On slip, up', price: 1_953_000, before: 1_910_000, selected: true },
]

/** A fake selection, as the gallery has no stream. */
function modelOf({ price, line, before, selected = false }: Sample): PriceBlockPM {
  const market = new MarketNode('2', new EventNode('1'))
  market.take({ id: 2, line }, { whole: true, live: true, stream: false })
  const selection = new SelectionNode('3', market)
  selection.take(
    { id: 3, name: 'Gulls', type: 'AH', price: before ?? price },
    { whole: true, live: true, stream: false },
  )
  selection.takePrice(price)
  selection.selected = selected
  return new PriceBlockPM(selection)
}

/** Price buttons in every state, for the component gallery. */
export function PriceSamples() {
  const [[lists, eventPage]] = useState(() => {
    core.config.priceFormat = 'MONEYLINE'
    return [inLists, onEventPage].map((samples) => samples.map((sample) => ({ as: sample.as, pm: modelOf(sample) })))
  })
  return (
    <>
      <ThemedView style={styles.row}>
        {lists?.map(({ as, pm }) => (
          <ThemedView key={as} style={styles.narrow}>
            <PriceBlockV2 pm={pm} isVertical showLine />
            <ThemedText style={styles.caption}>{as}</ThemedText>
          </ThemedView>
        ))}
      </ThemedView>
      <ThemedView style={styles.row}>
        {eventPage?.map(({ as, pm }) => (
          <ThemedView key={as} style={styles.wide}>
            <PriceBlock pm={pm} label={pm.selection.name} />
            <ThemedText style={styles.caption}>{as}</ThemedText>
          </ThemedView>
        ))}
      </ThemedView>
    </>
  )
}

const styles = createStyle({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  narrow: { flexGrow: 1, flexBasis: '14%' },
  wide: { flexGrow: 1, flexBasis: '30%' },
  caption: { marginTop: 4, fontSize: 10, textAlign: 'center', color: '@light2' },
})
