import { observer } from 'mobx-react-lite'
import { useContext, useEffect } from 'react'
import { Globals } from '@/base/Globals'
import { SelectorDropdown } from '@/casino/selector/SelectorDropdown'
import { device } from '@/platform/device'
import { PageContext } from '@/ui/binding/PageContext'
import { ThemedTextInput } from '@/ui/controls/fields/ThemedTextInput'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { Variables } from '@/ui/theme/Variables'
import type { CasinoWidgetPM } from './CasinoWidgetPM'

interface Props {
  pm: CasinoWidgetPM
}

/** A games widget's first row: its search field and title. It also starts and stops the model. */
export const CasinoWidgetHead = observer(function CasinoWidgetHead({ pm }: Props) {
  const isOnScreen = useContext(PageContext)
  useEffect(() => (isOnScreen ? pm.mount() : undefined), [pm, isOnScreen])

  const { title, showMoreLinkNumber } = pm.widget.props
  return (
    <ThemedView style={styles.head}>
      {pm.hasSearchRow && <SearchRow pm={pm} />}
      {title ? (
        <ThemedView style={styles.titleRow}>
          <ThemedText accessibilityRole="header" style={[styles.title, Variables.CasinoWidget.title]}>
            {title}
          </ThemedText>
          <ThemedView style={styles.controls}>
            {pm.showMoreLink && (
              <ThemedButton
                accessibilityRole="link"
                hitSlop={5}
                style={styles.link}
                to={pm.morePath}
                onPress={pm.onShowMore}
              >
                <ThemedText style={[styles.linkText, Variables.CasinoWidget.link]}>
                  {Globals.translate('widget.casinoTitle.showMore', '', { showMoreLinkNumber })}
                </ThemedText>
              </ThemedButton>
            )}
            {Globals.Features('casino.filterByProviders') && (
              <SelectorDropdown
                placeHolder="casino.providers"
                data={pm.casinoProviders}
                onSelect={pm.onSelectProvider}
                centered={false}
                selectorGap={4}
                dropdownAlignment="right"
                displayDivider={false}
              />
            )}
          </ThemedView>
        </ThemedView>
      ) : null}
    </ThemedView>
  )
})

const SearchRow = observer(function SearchRow({ pm }: Props) {
  const { input } = Variables.CasinoWidget
  const insets = device.isIos
    ? { paddingVertical: input.paddingVerticalIos, paddingHorizontal: input.paddingHorizontalIos }
    : { paddingVertical: input.paddingVerticalAndroid, paddingHorizontal: input.paddingHorizontalAndroid }
  const placeholder = Globals.translate('search.casino_game')
  return (
    <ThemedView style={styles.searchRow}>
      <ThemedTextInput
        accessibilityLabel={placeholder}
        placeholder={placeholder}
        placeholderTextColor={desiredSkinTheme.CasinoInputPlaceholderTextInput}
        value={pm.searchText}
        onChangeText={pm.setSearchText}
        autoCapitalize="none"
        returnKeyType="done"
        style={[styles.input, insets]}
      />
      <ThemedButton style={styles.order} onPress={pm.onSortOrderChange}>
        <ThemedText style={styles.orderText}>{pm.alphabeticalSortOrder ?? 'A-Z'}</ThemedText>
        {pm.alphabeticalSortOrder && <ThemedEntypoIcon name="chevron-down" size={20} style={styles.chevron} />}
      </ThemedButton>
    </ThemedView>
  )
})

const styles = createStyle({
  head: { paddingHorizontal: 16, paddingVertical: 4, gap: 4 },
  titleRow: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flex: 1, color: '@casinoWidgetTitleColor' },
  controls: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  link: { height: 34, marginRight: -6, paddingHorizontal: 6, justifyContent: 'center' },
  linkText: { color: '@casinoWidgetTitleLinkColor' },
  searchRow: { height: 44, flexDirection: 'row' },
  input: {
    width: '85%',
    fontSize: 16,
    borderWidth: 1,
    borderRadius: 6,
    borderColor: '@loginModalTextInputBorder',
    color: '@casinoWidgetTextInputText',
    backgroundColor: '@casinoWidgetTextInputBackground',
  },
  order: { width: '15%', flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end' },
  orderText: { fontSize: 12, fontWeight: '700', color: '@casinoAlphabeticalSortText' },
  chevron: { color: '@bc1' },
})
