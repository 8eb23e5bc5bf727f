/*
 * Shows the widget's selected market filter on a chip and, once that is pressed, a sheet with all
 * its filters. The sheet works with places in the list, so a choice is turned back into a filter's
 * type before it goes to the widget. The new label then comes from the widget, which the observer
 * tracks; no copy of the choice is kept here.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Globals } from '@/base/Globals'
import type { SportsWidget } from '@/core'
import { lazyView } from '@/ui/lazy/lazyView'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText } from '@/ui/theme/themed'

/**
 * Rendered only while open, so the sheet's module isn't needed until the first press.
 */
const ChoiceSheet = lazyView(async () => (await import('@/ui/overlays/ChoiceSheet')).ChoiceSheet, { loading: null })

/** Selects the markets whose prices a list shows. */
export const MarketFilterPicker = observer(function MarketFilterPicker({ widget }: { widget: SportsWidget }) {
  // Only `onClose` resets this; choosing a filter doesn't by itself.
  const [isOpen, setIsOpen] = useState(false)
  // Without filters the sheet gets an empty list and -1 as the chosen place.
  const { marketFilters = [], selectedFilter, onMarketFilterChange } = widget
  const title = Globals.translate('widget.market_filter')
  return (
    <>
      <ThemedButton
        accessibilityLabel={`${selectedFilter?.label}, ${title}`}
        aria-expanded={isOpen}
        hitSlop={6}
        style={styles.chip}
        onPress={() => setIsOpen(true)}
      >
        <ThemedText style={styles.label}>{selectedFilter?.label}</ThemedText>
        <ThemedEntypoIcon name="chevron-down" size={16} style={styles.chevron} />
      </ThemedButton>
      {isOpen && (
        <ChoiceSheet
          visible
          title={title}
          choices={marketFilters}
          chosen={marketFilters.findIndex(({ type }) => type === selectedFilter?.type)}
          onChoose={(place) => onMarketFilterChange(marketFilters[place]!.type)}
          onClose={() => setIsOpen(false)}
        />
      )}
    </>
  )
})

const styles = createStyle({
  chip: {
    height: 32,
    marginTop: 8,
    marginHorizontal: 8,
    paddingHorizontal: 12,
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    borderRadius: 6,
    backgroundColor: '@dark4',
  },
  label: { fontSize: 14, lineHeight: 18, fontWeight: '600' },
  chevron: { color: '@light2' },
})
