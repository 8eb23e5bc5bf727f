/*
 * Holds the styles of the tab strips and turns the brand's casino values into styles when called.
 * The entries are layers to be stacked: tab is the base, and flexTab, verticalTab, casinoTab and
 * racingTab override parts of it, which works only if they come later in the style array.
 */
import type { TextFieldProps } from '@/ui/controls/fields/TextField'
import { createStyle } from '@/ui/theme/resolveStyle'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'
import { Variables } from '@/ui/theme/Variables'

/** In-page tabs: a row of labels with the selected one underlined. */
export const tabsWidgetStyles = createStyle({
  bar: { minHeight: 44, borderBottomWidth: 1, borderBottomColor: '@dark4', backgroundColor: '@tabsWidgetBackground' },
  tab: {
    width: '@tabsWidth',
    height: 44,
    // The brand's height may be less than a finger needs.
    minHeight: 44,
    margin: 0,
    paddingHorizontal: 8,
    flexDirection: 'row',
    borderBottomWidth: 2,
    borderBottomColor: 'transparent',
  },
  /** Tabs share the row. */
  flexTab: { width: 'auto', minWidth: 50, flexGrow: 1 },
  /** The icon is above the label. */
  verticalTab: { flexDirection: 'column' },
  selectedTab: { borderBottomColor: '@tabsHeaderButtonActive' },
  label: { fontSize: 14, lineHeight: 18, fontWeight: '700' },

  casinoBar: {
    minHeight: 0,
    borderBottomWidth: 0,
    backgroundColor: '@casinoBackground',
  },
  casinoTab: { flexGrow: 0, borderBottomWidth: 0 },
  socialBar: { width: 328, alignSelf: 'center' },
  /** A segmented control, for race days and the like. */
  racingBar: { minHeight: 43, padding: 4, gap: 4, borderBottomWidth: 0 },
  racingTab: {
    height: 35,
    minHeight: 0,
    flexBasis: 0,
    borderWidth: 1,
    borderBottomWidth: 1,
    borderColor: '@dark4',
    borderRadius: 6,
  },
  selectedRacingTab: { borderColor: '@bc1', borderBottomColor: '@bc1' },

  search: { paddingLeft: 8, flexDirection: 'row', alignItems: 'center' },
  searchButton: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  searchIcon: { color: '@casinoTabsIconColor' },
})

/**
 * The shadow's offset and opacity are taken out of the brand's values and joined into one
 * boxShadow; the rest goes on as it is. An offset of 0 by 2 and an opacity of 0.5 give '0px 2px
 * 3px rgba(0, 0, 0, 0.5)'. The brand's box comes after casinoTab, so it wins where both set a
 * property.
 */
export function casinoTabStyle(): ThemedStyleProp {
  const { shadowOffset, shadowOpacity, ...box } = Variables.TabsWidget.casinoTabStyles
  const boxShadow = `${shadowOffset.width}px ${shadowOffset.height}px 3px rgba(0, 0, 0, ${shadowOpacity})`
  return [tabsWidgetStyles.casinoTab, box, { boxShadow }]
}

/**
 * The brand's borderWidth applies only in the idle state; in other states this style sets no width
 * of its own.
 */
export function searchFieldStyles(): Pick<TextFieldProps, 'style' | 'frameStyle' | 'inputStyle'> {
  const { margin, borderWidth, borderRadius, fontSize, padding } = Variables.TabsWidget.searchInput
  return {
    style: { flex: 1, marginHorizontal: margin },
    // A focused field keeps its frame.
    frameStyle: (state) => [{ height: 44, borderRadius }, state === 'idle' && { borderWidth }],
    inputStyle: { fontSize, paddingHorizontal: padding },
  }
}
