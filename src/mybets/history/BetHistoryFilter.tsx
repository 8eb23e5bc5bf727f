/*
 * Draws the bar above a list of bets: a date range picker, the filter buttons, the liability
 * amount and a link to the limit history. The model hands over an empty list or text where a part
 * doesn't belong, and the bar then leaves that part out, so one layout serves both open and
 * settled bets. Picked dates go to the store that the model chose, a pressed filter goes through
 * the model, and both come back as props of the next render. The bar itself keeps no state.
 */
import { Globals } from '@/base/Globals'
import { today } from '@/base/today'
import { presenter } from '@/ui/binding/presenter'
import { DateRangePicker } from '@/ui/controls/fields/DateRangePicker'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { BetHistoryFilterPM } from './BetHistoryFilterPM'

/**
 * Makes up for the low controls: 30 high plus 7 above and 7 below gives 44 to press.
 */
const reach = { top: 7, bottom: 7 }

/**
 * setDateRange is passed on without its store, so it has to work without a `this`.
 */
export const BetHistoryFilter = presenter(BetHistoryFilterPM, function BetHistoryFilter({ pm }) {
  // The conditions end in a boolean or null, because React Native fails on a bare string outside a
  // text element, even an empty one. Each filter word is the key as well as the end of the
  // translation key, so the words must be unique and have a text.
  return (
    <ThemedView style={styles.bar}>
      <DateRangePicker
        small
        lifetimeRangeSupport
        initialLifetimeRangeSelected={pm.initialLifetimeRangeSelected}
        dateRange={pm.store.dateRange}
        minDate={pm.minDate}
        maxDate={today()}
        onDateRangeChange={pm.store.setDateRange}
      />
      {pm.filters.length > 0 && (
        <ThemedView accessibilityRole="radiogroup" style={styles.filters}>
          {pm.filters.map((word) => (
            <FilterButton
              key={word}
              label={Globals.translate(`mybets.filter.${word}`)}
              isSelected={word === pm.filterSelected}
              onPress={() => pm.onFilterClick(word)}
            />
          ))}
        </ThemedView>
      )}
      {pm.liabilityText ? <ThemedText style={styles.liability}>{pm.liabilityText}</ThemedText> : null}
      {Boolean(Globals.Features('account.limitsHistory')) && (
        <ThemedButton
          accessibilityRole="link"
          hitSlop={reach}
          style={styles.link}
          to="/ACCOUNT_EXCLUSIONS_HISTORY_VIEW"
          onPress={pm.openLimitHistory}
        >
          <ThemedText style={styles.linkText}>{Globals.translate('self_exclusion.limit_history')}</ThemedText>
        </ThemedButton>
      )}
    </ThemedView>
  )
})

/**
 * The width is fixed at 52, so the row doesn't shift when the check mark comes and goes. Inside
 * the borders, the mark and its gap leave 52 - 2 - 12 - 2 = 36 for the label.
 */
function FilterButton({ label, isSelected, onPress }: { label: string; isSelected: boolean; onPress: () => void }) {
  return (
    <ThemedButton
      accessibilityRole="radio"
      aria-checked={isSelected}
      hitSlop={reach}
      style={[styles.filter, isSelected && styles.selectedFilter]}
      onPress={onPress}
    >
      {isSelected && <ThemedEntypoIcon name="check" size={12} style={styles.check} />}
      <ThemedText style={[styles.filterText, isSelected && styles.selectedText]}>{label}</ThemedText>
    </ThemedButton>
  )
}

const styles = createStyle({
  bar: {
    marginHorizontal: 8,
    marginBottom: 8,
    padding: 8,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    rowGap: 12,
    columnGap: 8,
    borderRadius: 6,
    backgroundColor: '@betHistoryFilterContainerBackground',
  },
  filters: { flexDirection: 'row', gap: 4 },
  filter: {
    width: 52,
    height: 30,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
    borderRadius: 6,
    borderWidth: 1,
    borderColor: '@betHistoryFilterFiltersBorderColor',
    backgroundColor: '@betHistoryFilterFiltersBackgroundColor',
  },
  selectedFilter: { backgroundColor: '@betHistoryFilterFiltersBackgroundColorSelected' },
  filterText: { fontSize: 12, fontWeight: '700', color: '@betHistoryFilterFiltersTextColor' },
  selectedText: { color: '@betHistoryFilterFiltersTextColorSelected' },
  check: { color: '@betHistoryFilterFiltersCheckIconColor' },
  liability: { padding: 7, fontSize: 12, lineHeight: 16, borderRadius: 6, backgroundColor: '@totalStakeBackgrund' },
  link: { height: 30, marginLeft: 'auto', marginRight: -4, paddingHorizontal: 4, justifyContent: 'center' },
  linkText: { fontSize: 12, textDecorationLine: 'underline', color: '@goldText' },
})
