import { Globals } from '@/base/Globals'
import { ALL_PROVIDERS } from '@/casino/casinoConstants'
import { casinoStore } from '@/casino/casinoStore'
import { SelectorDropdown } from '@/casino/selector/SelectorDropdown'
import type { WidgetOnPage } from '@/cms/widgets/widgetRenderer'
import { presenter } from '@/ui/binding/presenter'
import { IconButton } from '@/ui/controls/IconButton'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import { CasinoFilterBarPM } from './CasinoFilterBarPM'
import { FilterSearchScreen } from './FilterSearchScreen'

const selector = {
  centered: false,
  selectorGap: 4,
  dropdownAlignment: 'right',
  displayDivider: false,
  highlightSelectedItem: true,
} as const

/** Search, sort order and provider for all the games widgets of its page. */
export const CasinoFilterBarWidget = presenter<WidgetOnPage<'casinoFilterBar'>, CasinoFilterBarPM>(
  CasinoFilterBarPM,
  function CasinoFilterBarWidget({ pm, widget }) {
    const { displaySearch, displaySortSelector, displayFilterByProviders } = widget.props
    const { sortOrder, selectedProvider } = casinoStore
    return (
      <ThemedView style={styles.bar}>
        {displaySearch && (
          <IconButton
            icon="search"
            label={Globals.translate('casino.search_your_game')}
            size={20}
            color="@casinoFilterWidgetModalTextColor"
            style={styles.search}
            onPress={pm.openSearchModal}
          />
        )}
        {displaySortSelector && (
          <SelectorDropdown
            {...selector}
            placeHolder={sortOrder || 'casinoFilterWidget'}
            data={Globals.Features('casino.casinoFilterWidget.sortingTypes')}
            value={sortOrder}
            onSelect={casinoStore.setSortOrder}
          />
        )}
        {displayFilterByProviders && (
          <SelectorDropdown
            {...selector}
            placeHolder="casino.providers"
            textStyle={selectedProvider !== ALL_PROVIDERS && styles.inForce}
            data={casinoStore.availableProviders}
            value={selectedProvider}
            onSelect={casinoStore.setSelectedProvider}
          />
        )}
        <FilterSearchScreen pm={pm} />
      </ThemedView>
    )
  },
)

const styles = createStyle({
  bar: { paddingHorizontal: 16, paddingBottom: 8, flexDirection: 'row', justifyContent: 'flex-end', gap: 8 },
  search: {
    borderWidth: 1,
    borderRadius: 6,
    borderColor: '@casinoFilterWidgetBorderColor',
    backgroundColor: '@casinoFilterWidgetBackgrondColor',
  },
  inForce: { fontWeight: '700', textDecorationLine: 'underline', color: '@selectorDropdownTextColor' },
})
