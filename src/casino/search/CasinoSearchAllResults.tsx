import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import type { CasinoWidgetPM } from '@/casino/widgets/CasinoWidgetPM'
import { casinoWidgetRows } from '@/casino/widgets/casinoWidgetRows'
import { RowList } from '@/sports/lists/RowList'
import { presenter } from '@/ui/binding/presenter'
import { ActivitySpinner } from '@/ui/feedback/ActivitySpinner'
import { LiveRegion } from '@/ui/feedback/LiveRegion'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { CasinoSearchAllResultsPM } from './CasinoSearchAllResultsPM'
import { SearchBox } from './SearchBox'
import { ClearButton, SearchHint, SearchTerms } from './searchParts'

export const CasinoSearchAllResults = presenter(CasinoSearchAllResultsPM, function CasinoSearchAllResults({ pm }) {
  const { searchText, previousSearches } = pm
  return (
    <ThemedView style={styles.fill}>
      <SearchBox
        autoFocus
        placeholder={Globals.translate('casino.search_game_name_studio')}
        value={searchText}
        onChangeText={pm.onSearchAllChange}
        onSubmitEditing={pm.onSearchAllSubmit}
        onIconPress={pm.onSearchAllSubmit}
        style={styles.field}
      >
        {searchText ? (
          <ClearButton text={Globals.translate('casino.search_all.clear')} onPress={pm.clearSearch} />
        ) : null}
      </SearchBox>
      {pm.isTooShort && (
        <SearchHint
          title={Globals.translate('casino.search_all.hint')}
          text={Globals.translate('casino.search_all.too_short')}
        />
      )}
      {searchText ? <Results pm={pm} /> : null}
      {!searchText && !previousSearches.length && (
        <SearchHint
          title={Globals.translate('casino.search_all.hint')}
          text={Globals.translate('casino.search_all.hint_text')}
        />
      )}
      {!searchText && previousSearches.length > 0 && (
        <>
          <ThemedText accessibilityRole="header" style={styles.heading}>
            {Globals.translate('casino.search_all.previous_searches')}
          </ThemedText>
          <SearchTerms isHistory terms={previousSearches} onPress={pm.onSearchAllChange} />
        </>
      )}
    </ThemedView>
  )
})

/** The list stays mounted while it is hidden, so that the end of a search only has to show it. */
const Results = observer(function Results({ pm }: { pm: CasinoSearchAllResultsPM }) {
  const { searchResults: resultsCount, searchText: searchTerm } = pm
  const hasResults = pm.hasSearched && pm.results.widget.isReady
  const text = Globals.translate('casino.search_all.results_found', '', { resultsCount, searchTerm })
  return (
    <ThemedView style={styles.fill}>
      <LiveRegion says={hasResults ? text : ''} style={styles.summary}>
        {pm.searching && (
          <ActivitySpinner
            size="small"
            color={desiredSkinTheme.betslipModalOpenBetsViewActivityIndicator}
            style={{ marginTop: 8 }}
          />
        )}
        {hasResults && (
          <>
            <ThemedText numberOfLines={1} style={styles.count}>
              {text}
            </ThemedText>
            <ThemedText accessibilityRole="header" style={styles.heading}>
              {Globals.translate('casino.search_all.casino_game', 'Casino Games')} ({resultsCount})
            </ThemedText>
          </>
        )}
      </LiveRegion>
      <ThemedView aria-hidden={!pm.hasSearched} style={[styles.fill, !pm.hasSearched && styles.hidden]}>
        <CasinoWidgetView pm={pm.results} />
      </ThemedView>
    </ThemedView>
  )
})

const CasinoWidgetView = observer(function CasinoWidgetView({ pm }: { pm: CasinoWidgetPM }) {
  return <RowList rows={casinoWidgetRows('results', pm)} />
})

const styles = createStyle({
  fill: { flex: 1 },
  // Off the screen as well as clear: its buttons take no presses there.
  hidden: { opacity: 0, transform: [{ translateX: 10_000 }] },
  field: { margin: 16, backgroundColor: '@searchCasinoInputBackground' },
  summary: { height: 52 },
  count: { paddingHorizontal: 16, fontSize: 14, lineHeight: 20, color: '@casinoDetailText' },
  heading: {
    paddingHorizontal: 16,
    paddingVertical: 4,
    fontSize: 16,
    lineHeight: 22,
    fontWeight: '700',
    color: '@searchCasinoText',
  },
})
