/*
 * Draws a tab bar, alone or above the content of the selected tab. `TabBar` is controlled: it
 * marks `page` and reports presses. `Tabs` reads headings and looks from the props of its child
 * elements, hands them to the bar and renders just the selected child. Its selection comes from
 * `page` when given, otherwise from its own state, which presses and the ref's `goToPage` set.
 */
import { Children, isValidElement, useImperativeHandle, useState, type ReactElement } from 'react'
import type { ReactNode, Ref } from 'react'
import { Text, View, type ColorValue } from 'react-native'
import { Strip } from '@/ui/layout/Strip'
import { createStyle } from '@/ui/theme/resolveStyle'
import { themed } from '@/ui/theme/themedComponent'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'
import { Touchable } from './Touchable'

const Box = themed(View)
const Heading = themed(Text)
const Press = themed(Touchable)

interface TabProps {
  heading: string
  /** Shown before the heading. */
  icon?: ReactNode
  disabled?: boolean
  tabStyle?: ThemedStyleProp
  activeTabStyle?: ThemedStyleProp
  textStyle?: ThemedStyleProp
  activeTextStyle?: ThemedStyleProp
  children?: ReactNode
}

/** Holds one tab's heading and content; Tabs renders both. */
export function Tab({ children }: TabProps) {
  // Tabs reads the other props from the element itself, without rendering it. The content is
  // mounted only while its tab is selected, so its state is lost on a change.
  return children
}

/**
 * Tabs passes these on to the bar, except `style`, which there belongs to the box around bar and
 * content.
 */
interface StripLooks {
  style?: ThemedStyleProp
  tabContainerStyle?: ThemedStyleProp
  tabBarUnderlineStyle?: ThemedStyleProp
  tabBarActiveTextColor?: ColorValue
  tabBarInactiveTextColor?: ColorValue
  tabBarBackgroundColor?: ColorValue
}

interface TabBarProps extends StripLooks {
  tabs: readonly Omit<TabProps, 'children'>[]
  /** Index of the selected tab. */
  page: number
  onChangeTab: (change: { i: number; from: number }) => void
}

/** Up to this many tabs share the width evenly; more scroll horizontally. */
const evenTabs = 4

/** The tab bar alone. */
export function TabBar({ tabs, page, onChangeTab, ...looks }: TabBarProps) {
  const { tabBarBackgroundColor: backgroundColor } = looks
  return (
    <Box
      style={[styles.bar, backgroundColor !== undefined && { backgroundColor }, looks.tabContainerStyle, looks.style]}
    >
      <Strip accessibilityRole="tablist" contentContainerStyle={{ flexGrow: 1 }}>
        {tabs.map((tab, i) => {
          // Tabs are known by their index alone, so callers must read `page` and the reported `i`
          // against the same list.
          const active = i === page
          // When undefined, the colour of the heading styles stays.
          const color = active ? looks.tabBarActiveTextColor : looks.tabBarInactiveTextColor
          // Later styles win: a tab's own text style beats the bar's colours, and its active style
          // beats both. Up to four tabs start from zero width and grow equally, so four in 320 get
          // 80 each; with five, each starts from its content and is at least 60 wide. A press on
          // the active tab reports nothing.
          return (
            <Press
              key={i}
              accessibilityRole="tab"
              accessibilityState={{ selected: active, disabled: tab.disabled }}
              aria-selected={active}
              disabled={tab.disabled}
              onPress={() => !active && onChangeTab({ i, from: page })}
              style={[
                styles.tab,
                tabs.length <= evenTabs && styles.evenTab,
                tab.icon !== undefined && styles.tabWithIcon,
                tab.tabStyle,
                active && tab.activeTabStyle,
              ]}
            >
              {tab.icon}
              <Heading
                numberOfLines={1}
                style={[
                  styles.heading,
                  active && styles.activeHeading,
                  tab.disabled && styles.disabledHeading,
                  color !== undefined && { color },
                  tab.textStyle,
                  active && tab.activeTextStyle,
                ]}
              >
                {tab.heading}
              </Heading>
              {active && <Box style={[styles.underline, looks.tabBarUnderlineStyle]} />}
            </Press>
          )
        })}
      </Strip>
    </Box>
  )
}

export interface TabsHandle {
  /**
   * Changes only the component's own selection: it has no visible effect while `page` is given,
   * and `onChangeTab` isn't called.
   */
  goToPage(page: number): void
  readonly currentPage: number
}

interface TabsProps extends StripLooks {
  /** Tab elements; other children are ignored. */
  children: ReactNode
  ref?: Ref<TabsHandle>
  /** The selected index. Without it the component is uncontrolled and starts at the first tab. */
  page?: number
  /** Called when the customer selects another tab, not when `page` changes. */
  onChangeTab?: (change: { i: number; from: number }) => void
}

/**
 * Lets any React element through and drops text between the tabs.
 */
const isTab = (child: ReactNode): child is ReactElement<TabProps> => isValidElement(child)

/** A tab bar above the selected tab's content. */
export function Tabs({ children, ref, page, onChangeTab, style, ...looks }: TabsProps) {
  const [own, setOwn] = useState(0)
  // `toArray` also leaves out null and booleans, so a tab rendered on a condition takes no index
  // when absent, and those after it move up.
  const tabs = Children.toArray(children).filter(isTab)
  // Keeps the index within the list: 5 of three tabs becomes 2, and without tabs it is 0, where
  // nothing is rendered. `own` itself is not corrected, so a tab that was selected by it returns
  // when the list grows again.
  const current = Math.max(0, Math.min(page ?? own, tabs.length - 1))
  // The handle is rebuilt whenever the selection changes, otherwise `currentPage` would keep an
  // old index.
  useImperativeHandle(ref, () => ({ goToPage: setOwn, currentPage: current }), [current])
  return (
    <Box style={[{ flex: 1 }, style]}>
      <TabBar
        {...looks}
        tabs={tabs.map((tab) => tab.props)}
        page={current}
        onChangeTab={(change) => {
          // Set even when `page` is given, though `page` then decides: the owner must pass the new
          // index back for the content to change.
          setOwn(change.i)
          onChangeTab?.(change)
        }}
      />
      {tabs[current]}
    </Box>
  )
}

/**
 * The underline is positioned absolutely, so the heading doesn't shift when its tab becomes
 * active.
 */
const styles = createStyle({
  bar: {
    height: '@tabBarHeight',
    borderBottomWidth: 1,
    borderBottomColor: '@dark4',
    backgroundColor: '@tabsHeaderBackground',
  },
  tab: { flexGrow: 1, minWidth: 60, paddingHorizontal: 14, alignItems: 'center', justifyContent: 'center' },
  tabWithIcon: { flexDirection: 'row', gap: 4 },
  evenTab: { flexBasis: 0, minWidth: 0, paddingHorizontal: 0 },
  heading: { fontSize: 14, fontWeight: '700', color: '@light2' },
  activeHeading: { color: '@white' },
  disabledHeading: { color: '@light3', opacity: 0.5 },
  underline: { position: 'absolute', left: 0, right: 0, bottom: 0, height: 2, backgroundColor: '@tabsActiveUnderline' },
})
