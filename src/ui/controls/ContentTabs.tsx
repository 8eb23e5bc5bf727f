import { useState, type ReactNode } from 'react'
import { useIsNarrow } from '@/ui/layout/useIsNarrow'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import { ThemedTabBar } from '@/ui/theme/themedLate'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'
import { useSwipe } from './useSwipe'

interface ContentTab {
  title: string
  /** The tab's content. Only the selected one is mounted. */
  value: ReactNode
  /** Only enabled entries become tabs. */
  enabled: boolean
  /** The tab shows but can't be selected. */
  isDisabled?: boolean
}

interface ContentTabsProps<Entry extends ContentTab> {
  /** Switch an entry off with `enabled` and keep it in the list: the selection follows its position there. */
  tabsContent: readonly Entry[]
  /** Counted among the enabled entries, like `page`. */
  initialPage?: number
  /** For an owner that keeps the selection itself. */
  page?: number
  /** Called only when the customer changes the tab. */
  onChangeTab?: (entry: Entry) => void
  barStyles?: Record<'bar' | 'text' | 'activeTab' | 'activeText' | 'underline', ThemedStyleProp>
}

/** A tab bar above the selected tab's content, which can be swiped to its neighbours. Fills its parent. */
export function ContentTabs<Entry extends ContentTab>(props: ContentTabsProps<Entry>) {
  const { tabsContent, initialPage = 0, page, onChangeTab, barStyles } = props
  const tabs = tabsContent.map((entry, key) => ({ entry, key })).filter(({ entry }) => entry.enabled)
  const [selectedKey, setSelectedKey] = useState(tabs[initialPage]?.key)
  const wanted = page === undefined ? tabs.find(({ key }) => key === selectedKey) : tabs[page]
  const current = wanted ?? tabs.find(({ entry }) => !entry.isDisabled) ?? tabs[0]
  // A tab that went away must not take the selection back when it returns.
  if (current && current.key !== selectedKey) setSelectedKey(current.key)
  const position = current ? tabs.indexOf(current) : 0

  const isNarrow = useIsNarrow()
  const textStyle = isNarrow && styles.narrowText

  const select = (tab: typeof current) => {
    if (!tab) return
    setSelectedKey(tab.key)
    onChangeTab?.(tab.entry)
  }
  const swipe = useSwipe((direction) => {
    const ahead = direction === 'left' ? tabs.slice(position + 1) : tabs.slice(0, position).toReversed()
    select(ahead.find(({ entry }) => !entry.isDisabled))
  })

  return (
    <ThemedView style={styles.fill}>
      <ThemedTabBar
        tabs={tabs.map(({ entry }) => ({
          heading: entry.title,
          disabled: entry.isDisabled,
          tabStyle: isNarrow && styles.narrowTab,
          textStyle: [barStyles?.text, textStyle],
          activeTabStyle: barStyles?.activeTab,
          activeTextStyle: [barStyles?.activeText, textStyle],
        }))}
        tabContainerStyle={barStyles?.bar}
        tabBarUnderlineStyle={barStyles?.underline}
        page={position}
        onChangeTab={({ i }) => select(tabs[i])}
      />
      <ThemedView key={current?.key} role="tabpanel" aria-label={current?.entry.title} style={styles.fill} {...swipe}>
        {current?.entry.value}
      </ThemedView>
    </ThemedView>
  )
}

const styles = createStyle({
  fill: { flex: 1 },
  narrowText: { fontSize: 12 },
  // An equal share is too little for a long title.
  narrowTab: { flexBasis: 'auto' },
})
