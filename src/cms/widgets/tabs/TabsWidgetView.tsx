/*
 * Draws a page's tab strip and, where the model enables it, a search button that shows or hides a
 * text field. One component serves the casino, racing, social and plain looks by stacking styles
 * from tabsWidgetStyles and the brand's Variables, picked by the current section and sport.
 * Presses and typing go to TabsWidgetPM, whose selectedTabId then marks the open tab.
 */
import { Globals } from '@/base/Globals'
import { routeSection } from '@/base/routeSection'
import { oneRow } from '@/cms/widgets/widgetRenderer'
import { IconsTabs } from '@/sports/lists/IconsTabs'
import { presenter } from '@/ui/binding/presenter'
import { lazyView } from '@/ui/lazy/lazyView'
import { placeholder } from '@/ui/lazy/placeholder'
import { gradient } from '@/ui/theme/gradient'
import { ThemedButton, ThemedEntypoIcon, ThemedView } from '@/ui/theme/themed'
import { Variables } from '@/ui/theme/Variables'
import { TabsWidgetPM } from './TabsWidgetPM'
import { casinoTabStyle, searchFieldStyles, tabsWidgetStyles as styles } from './tabsWidgetStyles'

/**
 * Imported dynamically, so that a strip without search need not bring the field's code along. The
 * placeholder's 44 is also the frame height in searchFieldStyles, which keeps the layout steady
 * when the field arrives.
 */
const TextField = lazyView(async () => (await import('@/ui/controls/fields/TextField')).TextField, {
  loading: placeholder(44),
})

/**
 * Runs from 60% black at the top to clear at the bottom, the direction a linear-gradient has when
 * none is given.
 */
const shade = gradient('linear-gradient(rgba(0, 0, 0, 0.6), rgba(0, 0, 0, 0))')

/** A page's tabs. They replace the content below them or navigate to other pages. */
const TabsWidgetView = presenter(TabsWidgetPM, function TabsWidgetView({ pm }) {
  const { isCasino, isSocial } = routeSection
  const { isRacingSport } = pm
  const { tabStyles, labelStyles, iconTabsContainer, searchContainer } = Variables.TabsWidget
  const hasShade = isCasino && Globals.Features('widgets.tabs.gradientBackground')
  // Later styles win over earlier ones, so the racing look overrides the base and casino looks
  // where they overlap. A casino strip that isn't racing gets no selected style here, hence no
  // underline from it, and a casino strip takes its label styles from the brand.
  return (
    <ThemedView
      style={[styles.bar, isCasino && styles.casinoBar, isRacingSport && styles.racingBar, hasShade && shade]}
    >
      <IconsTabs
        tabs={pm.tabs}
        selected={pm.selectedTabId}
        onClick={(id) => pm.onClick(Number(id))}
        noScroll={isRacingSport}
        useSeperator={!isCasino && Globals.Features('widgets.tabs.separator')}
        isLiveCasinoTab={pm.isLiveCasinoTab}
        containerStyles={[isCasino && iconTabsContainer, isSocial && styles.socialBar]}
        tabStyles={[
          styles.tab,
          tabStyles,
          Globals.Features('header.tabs.flexWidth') && styles.flexTab,
          Globals.Features('widgets.tabs.tabContentVertical') && styles.verticalTab,
          isCasino && casinoTabStyle(),
          isRacingSport && styles.racingTab,
        ]}
        selectedTabStyles={isRacingSport ? styles.selectedRacingTab : !isCasino && styles.selectedTab}
        labelStyles={isCasino ? labelStyles : styles.label}
      />
      {pm.searchEnabled && (
        <ThemedView style={[styles.search, searchContainer]}>
          <ThemedButton
            accessibilityLabel={Globals.translate('faq_help.search')}
            aria-expanded={pm.showSearch}
            style={styles.searchButton}
            onPress={pm.onToggleSearch}
          >
            <ThemedEntypoIcon name="search" size={24} style={styles.searchIcon} />
          </ThemedButton>
          {pm.showSearch && (
            <TextField
              value={pm.searchText}
              onChangeText={pm.onSearchChange}
              placeholder={Globals.translate('casino.search_your_game')}
              returnKeyType="done"
              {...searchFieldStyles()}
            />
          )}
        </ThemedView>
      )}
    </ThemedView>
  )
})

export const tabsRows = oneRow(TabsWidgetView)
