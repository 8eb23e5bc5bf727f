import { observer } from 'mobx-react-lite'
import { StyleSheet } from 'react-native'
import { Globals } from '@/base/Globals'
import { casinoStore } from '@/casino/casinoStore'
import { casino } from '@/core/casino/casino'
import { desiredSkinTheme as theme } from '@/ui/theme/desiredSkinTheme'
import { gradient } from '@/ui/theme/gradient'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedText, ThemedView } from '@/ui/theme/themed'
import { Variables } from '@/ui/theme/Variables'
import { SearchBox } from './SearchBox'
import { ClearButton } from './searchParts'

function onSearchAllChange(text: string): void {
  casino.searchAllText = text
}

function onSearchAllSubmit(text: string): void {
  onSearchAllChange(text)
  casinoStore.toggleSearchAllModal(true)
}

/** Opens the search over all games: by a touch, or with the text typed on a keyboard. */
export const CasinoSearchAllBar = observer(function CasinoSearchAllBar() {
  const { marginHorizontal, marginVertical } = Variables.CasinoSearchWidget.searchInput
  const background = gradient(`linear-gradient(${theme.searchCasinoBgGradStart}, ${theme.searchCasinoBgGradEnd})`)
  const { searchAllText, searchFilter } = casino
  return (
    <ThemedView style={[background, { paddingHorizontal: marginHorizontal, paddingTop: marginVertical }]}>
      <SearchBox
        placeholder={Globals.translate('casino.search_game_name_studio')}
        value={searchAllText}
        onChangeText={onSearchAllChange}
        onSubmitEditing={() => onSearchAllSubmit(searchAllText)}
      >
        <ThemedButton
          accessible={false}
          testID="casino-search-bar"
          style={StyleSheet.absoluteFill}
          onPress={() => onSearchAllSubmit('')}
        />
      </SearchBox>
      {/* A search outlives its modal and keeps narrowing the page, which must say so. */}
      {searchFilter ? (
        <ThemedView style={styles.filter}>
          <ThemedText numberOfLines={1} style={styles.filterText}>
            {Globals.translate('casino.showing_results', '', { searchTerm: searchFilter })}
          </ThemedText>
          <ClearButton text={Globals.translate('casino.search_all.clear')} onPress={() => (casino.searchFilter = '')} />
        </ThemedView>
      ) : null}
    </ThemedView>
  )
})

const styles = createStyle({
  filter: { flexDirection: 'row', alignItems: 'center' },
  filterText: { flex: 1, fontSize: 14, color: '@casinoDetailText' },
})
