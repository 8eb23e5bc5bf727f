import { createStyle } from '@/ui/theme/resolveStyle'

/** In-page tabs: a row of labels with the selected one underlined. */
export const tabsWidgetStyles = createStyle({
  bar: { minHeight: 44, borderBottomWidth: 1, borderBottomColor: '@dark4', backgroundColor: '@tabsWidgetBackground' },
  tab: {
    width: '@tabsWidth',
    height: 44,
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
    paddingVertical: 8,
    paddingHorizontal: 8,
    borderBottomWidth: 0,
    backgroundColor: '@casinoBackground',
  },
  casinoTab: { marginRight: 8, paddingHorizontal: 12, flexGrow: 0, borderBottomWidth: 0 },
  socialBar: { width: 328, alignSelf: 'center' },
  /** A segmented control, for race days and the like. */
  racingBar: { minHeight: 43, padding: 4, gap: 4, borderBottomWidth: 0 },
  racingTab: { height: 35, flexBasis: 0, borderWidth: 1, borderBottomWidth: 1, borderColor: '@dark4', borderRadius: 6 },
  selectedRacingTab: { borderColor: '@bc1', borderBottomColor: '@bc1' },

  search: { padding: 8, flexDirection: 'row', alignItems: 'center', gap: 8 },
  searchButton: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  searchIcon: { color: '@casinoTabsIconColor' },
  searchField: { flex: 1 },
})
