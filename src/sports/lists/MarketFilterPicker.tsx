import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import type { SportsWidget } from '@/core'
import { ThemedPicker, ThemedPickerItem } from '@/ui/controls/fields/ThemedPicker'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'

/** Selects the markets whose prices a list shows. */
export const MarketFilterPicker = observer(function MarketFilterPicker({ widget }: { widget: SportsWidget }) {
  const { marketFilters, selectedFilter, onMarketFilterChange } = widget
  if (!marketFilters?.length) return null
  return (
    <ThemedView style={styles.box}>
      <ThemedPicker
        accessibilityLabel={Globals.translate('widget.market_filter')}
        selectedValue={selectedFilter?.type}
        onValueChange={(type) => onMarketFilterChange(String(type))}
      >
        {marketFilters.map(({ label, type }) => (
          <ThemedPickerItem key={type} label={label} value={type} />
        ))}
      </ThemedPicker>
    </ThemedView>
  )
})

const styles = createStyle({ box: { minHeight: 48, marginHorizontal: 8, marginTop: 8 } })
