import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { SearchBox } from '@/casino/search/SearchBox'
import { ClearButton, SearchHint, SearchTerms } from '@/casino/search/searchParts'
import { IconButton } from '@/ui/controls/IconButton'
import { AboveKeyboard } from '@/ui/overlays/AboveKeyboard'
import { ModalLayer } from '@/ui/overlays/ModalLayer'
import { useModalInsets } from '@/ui/overlays/useModalInsets'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedScrollView, ThemedText, ThemedView } from '@/ui/theme/themed'
import type { CasinoFilterBarPM } from './CasinoFilterBarPM'

/** Suggests the page's games while typing, and the recent searches before that. */
export const FilterSearchScreen = observer(function FilterSearchScreen({ pm }: { pm: CasinoFilterBarPM }) {
  const { top } = useModalInsets()
  const { searchInput } = pm
  const terms = searchInput ? pm.availableGamesNames : pm.recentSearches
  const title = Globals.translate('casino.search_your_game')
  const clear = Globals.translate('casinoFilterWidget.clear')
  return (
    <ModalLayer
      visible={pm.isSearchOpen}
      animationType="slide"
      accessibilityLabel={title}
      onRequestClose={pm.closeSearchModal}
    >
      <ThemedView style={[styles.header, { paddingTop: top + 8 }]}>
        <IconButton icon="chevron-left" label="Back" onPress={pm.closeSearchModal} />
        <SearchBox
          autoFocus
          placeholder={title}
          placeholderTextColor={desiredSkinTheme.tabsWidgetSearchbarColor}
          value={searchInput}
          onChangeText={pm.setSearchInput}
          onSubmitEditing={pm.performSearch}
          onFocus={pm.handleFocus}
          onBlur={pm.handleBlur}
          style={[styles.box, pm.isInputFocused && styles.focused]}
        >
          {searchInput ? (
            <IconButton
              icon="close"
              label={clear}
              size={18}
              color="@casinoFilterWidgetModalTextColor"
              onPress={pm.clearSearchInput}
            />
          ) : null}
        </SearchBox>
        <ThemedButton style={styles.button} onPress={pm.performSearch}>
          <ThemedText style={styles.search}>{Globals.translate('casinoFilterWidget.search')}</ThemedText>
        </ThemedButton>
      </ThemedView>
      <AboveKeyboard>
        <ThemedScrollView keyboardShouldPersistTaps="handled" style={styles.list}>
          {!searchInput && (
            <ThemedView style={styles.titleRow}>
              <ThemedText accessibilityRole="header" style={styles.title}>
                {Globals.translate('casinoFilterWidget.recentSearches')}
              </ThemedText>
              <ClearButton text={clear} onPress={pm.clearRecentSearches} />
            </ThemedView>
          )}
          <SearchTerms isHistory={!searchInput} terms={terms} onPress={pm.performSearchFromHistory} />
          {!terms.length && (
            <SearchHint
              title={
                searchInput
                  ? Globals.translate('casinoFilterWidget.no_suggestions', '', { searchInput })
                  : Globals.translate('casino.search_all.hint')
              }
              text={Globals.translate(
                searchInput ? 'casinoFilterWidget.no_suggestions_text' : 'casino.search_all.hint_text',
              )}
            />
          )}
        </ThemedScrollView>
      </AboveKeyboard>
    </ModalLayer>
  )
})

const styles = createStyle({
  header: { paddingBottom: 8, flexDirection: 'row', alignItems: 'center' },
  button: { minWidth: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  box: { flex: 1, borderColor: '@white' },
  focused: { borderColor: '@bc1' },
  search: { paddingHorizontal: 12, fontSize: 16, fontWeight: '600' },
  list: { flex: 1, backgroundColor: '@casinoFilterWidgetModalBcgColor' },
  titleRow: {
    paddingLeft: 16,
    paddingRight: 4,
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: 1,
    borderBottomColor: '@casinoFilterWidgetModalBorderColor',
  },
  title: { flex: 1, fontSize: 16, fontWeight: '700', color: '@casinoFilterWidgetModalTextColor' },
})
