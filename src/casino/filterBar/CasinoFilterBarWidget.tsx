import { Globals } from '@/base/Globals'
import { ALL_PROVIDERS } from '@/casino/casinoConstants'
import { casinoStore } from '@/casino/casinoStore'
import { SelectorDropdown } from '@/casino/selector/SelectorDropdown'
import type { WidgetOnPage } from '@/cms/widgets/widgetRenderer'
import { presenter } from '@/ui/binding/presenter'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedView } from '@/ui/theme/themed'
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
          <ThemedButton
            accessibilityLabel={Globals.translate('casino.search_your_game')}
            style={styles.search}
            onPress={pm.openSearchModal}
          >
            <ThemedEntypoIcon name="search" size={20} style={styles.icon} />
          </ThemedButton>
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
  bar: { paddingHorizontal: 16, flexDirection: 'row', justifyContent: 'flex-end', gap: 8 },
  search: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 6,
    borderColor: '@casinoFilterWidgetBorderColor',
    backgroundColor: '@casinoFilterWidgetBackgrondColor',
  },
  icon: { color: '@casinoFilterWidgetModalTextColor' },
  inForce: { fontWeight: '700', textDecorationLine: 'underline', color: '@selectorDropdownTextColor' },
})
