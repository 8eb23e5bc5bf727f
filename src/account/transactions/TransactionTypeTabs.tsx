/*
 * Shows the transaction groups as a tab bar and reports the value of the tab that is chosen. It
 * holds no selection of its own: the caller passes the selected group in and changes it in answer
 * to onClick.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedTabBar } from '@/ui/theme/themedLate'

interface TransactionTypeTabsProps {
  tabs: readonly { label: string; value: string }[]
  /** A group without a tab leaves all of them unmarked. */
  selected: string
  onClick: (value: string) => void
}

export const TransactionTypeTabs = observer(function TransactionTypeTabs(props: TransactionTypeTabsProps) {
  const { tabs, selected, onClick } = props
  // Both looks have an underline member, because the bar takes that style separately from the
  // styles of its tabs.
  const look = Globals.Features('tabs.v2') ? boxed : underlined
  // Tabs are matched by position, so the headings must keep the order of the tabs. Upper and lower
  // case are ignored when the selected one is looked up, and no match gives page -1.
  return (
    <ThemedTabBar
      tabs={tabs.map(({ label }) => ({
        ...look,
        heading: Globals.translate(`transactions.tab.${label.toLowerCase()}`, label),
      }))}
      page={tabs.findIndex(({ value }) => value.toLowerCase() === selected.toLowerCase())}
      onChangeTab={({ i }) => onClick(tabs[i]!.value)}
      tabBarUnderlineStyle={look.underline}
    />
  )
})

const underlined = createStyle({
  textStyle: { color: '@tabBarInactiveText' },
  activeTextStyle: { color: '@tabBarActiveText' },
  underline: { backgroundColor: '@tabBarActiveTextBorderBottom' },
})

/**
 * The chosen box is marked by its border and fill, so the underline gets no height.
 */
const boxed = createStyle({
  tabStyle: { marginVertical: 5, marginHorizontal: 4, borderRadius: 7, backgroundColor: '#f1f5f9' },
  activeTabStyle: { borderWidth: 1, borderColor: '#1782f0', backgroundColor: '#ddeeff' },
  textStyle: { fontWeight: '600', color: '@black' },
  underline: { height: 0 },
})
