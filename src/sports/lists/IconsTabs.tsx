import { observer } from 'mobx-react-lite'
import { useCallback, useEffect, useRef, type ReactNode } from 'react'
import {
  useWindowDimensions,
  type ImageSourcePropType,
  type LayoutChangeEvent,
  type LayoutRectangle,
  type ScrollViewInstance,
} from 'react-native'
import { Globals } from '@/base/Globals'
import { routeSection } from '@/base/routeSection'
import { columnOf } from '@/platform/column'
import { Badge } from '@/ui/feedback/Badge'
import { removeSpacesCamelCaseString } from '@/ui/format/texts'
import { getImages } from '@/ui/icons/getImages'
import { Strip } from '@/ui/layout/Strip'
import { gradient } from '@/ui/theme/gradient'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'
import { Variables } from '@/ui/theme/Variables'

interface IconTab {
  id: string | number
  /** The tab's id. */
  code: string | number
  /** A string or an element. */
  name: ReactNode
  image?: ImageSourcePropType | undefined
  numEventsInplayDisplayed?: number
  /** Its icon is not restyled. */
  isSocialTab?: boolean
  tabLabelStyles?: ThemedStyleProp
  tabImageStyles?: ThemedStyleProp
}

interface IconsTabsProps {
  tabs: readonly IconTab[]
  selected: string | number | undefined
  onClick: (code: string | number) => void
  /** Every tab has the icon of the sport that its code names. */
  sportIcons?: boolean
  count?: boolean
  useSeperator?: boolean
  /** The tabs wrap onto further lines. */
  noScroll?: boolean
  isLiveCasinoTab?: boolean
  containerStyles?: ThemedStyleProp
  tabStyles?: ThemedStyleProp
  tabStylesNoIcon?: ThemedStyleProp
  selectedTabStyles?: ThemedStyleProp
  iconStyles?: ThemedStyleProp
  selectedIconStyles?: ThemedStyleProp
  labelStyles?: ThemedStyleProp
}

const labelOf = (name: ReactNode) =>
  typeof name === 'string' ? Globals.translate(`widget.tab.${removeSpacesCamelCaseString(name)}`, name) : name

/** A horizontal tab bar, with or without icons. */
export function IconsTabs({ tabs, noScroll, containerStyles, ...look }: IconsTabsProps) {
  const { selected } = look
  const strip = useRef<ScrollViewInstance>(null)
  const scrolled = useRef(0)
  const layouts = useRef(new Map<string | number, LayoutRectangle>())
  const width = columnOf(useWindowDimensions().width)
  /** A page may choose its tab only after the bar has been drawn. */
  const showSelected = useCallback(() => {
    const tab = selected === undefined ? undefined : layouts.current.get(selected)
    if (!tab) return
    const left = tab.x - scrolled.current
    if (left < 0 || left + tab.width + widestMargin > width)
      strip.current?.scrollTo({ x: tab.x - (width - tab.width) / 2, animated: false })
  }, [selected, width])
  useEffect(showSelected, [showSelected])
  const content = tabs.map((tab) => (
    <IconTabButton
      key={tab.id}
      tab={tab}
      onLayout={({ nativeEvent }) => {
        layouts.current.set(tab.code, nativeEvent.layout)
        if (tab.code === selected) showSelected()
      }}
      {...look}
    />
  ))
  if (noScroll)
    return (
      <ThemedView accessibilityRole="tablist" style={[styles.wrapped, containerStyles]}>
        {content}
      </ThemedView>
    )
  return (
    <Strip
      ref={strip}
      accessibilityRole="tablist"
      contentContainerStyle={grows}
      scrollEventThrottle={100}
      onScroll={({ nativeEvent }) => (scrolled.current = nativeEvent.contentOffset.x)}
    >
      <ThemedView style={[styles.strip, containerStyles]}>{content}</ThemedView>
    </Strip>
  )
}

const grows = { flexGrow: 1 }
/** Of the bar's content, which the tabs' layouts leave out. */
const widestMargin = 10

type ButtonProps = Omit<IconsTabsProps, 'tabs' | 'noScroll' | 'containerStyles'> & {
  tab: IconTab
  onLayout: (event: LayoutChangeEvent) => void
}

const IconTabButton = observer(function IconTabButton({ tab, selected, onClick, onLayout, ...look }: ButtonProps) {
  const isSelected = selected === tab.code
  const { isCasino } = routeSection
  const image = look.sportIcons ? getImages(String(tab.code)) : tab.image
  const label = labelOf(tab.name)
  const sizes = Variables.IconsTabsJSS
  const isCasinoTab = isCasino && !look.isLiveCasinoTab
  const isGlowing = isCasino && Boolean(Globals.Features('widgets.tabs.gradientBackground'))
  return (
    <ThemedButton
      accessibilityRole="tab"
      accessibilityState={{ selected: isSelected }}
      aria-selected={isSelected}
      onLayout={onLayout}
      onPress={() => !isSelected && onClick(tab.code)}
      style={[
        styles.tab,
        sizes.imageAndTextContainer,
        isCasinoTab && [styles.casinoTab, sizes.casinoImageAndTextContainer],
        look.tabStyles,
        !image && look.tabStylesNoIcon,
        isCasinoTab && sizes.casinoTabContainer,
        look.isLiveCasinoTab && styles.liveCasinoTab,
        isSelected && [styles.selectedTab, isCasino && styles.selectedCasinoTab, look.selectedTabStyles],
        isGlowing && [styles.clear, isSelected && glow],
      ]}
    >
      {look.count && tab.numEventsInplayDisplayed ? (
        <Badge value={tab.numEventsInplayDisplayed} color="@white" style={styles.counter} />
      ) : null}
      {image && (
        <ThemedImage
          source={image}
          style={[
            styles.icon,
            look.sportIcons && sizes.sportIcons,
            isCasino && [styles.casinoIcon, sizes.iconsImageCasino],
            !tab.isSocialTab && look.iconStyles,
            isSelected && [styles.selectedIcon, isCasino && styles.selectedCasinoColor, look.selectedIconStyles],
            tab.tabImageStyles,
          ]}
        />
      )}
      {typeof label === 'string' ? (
        <ThemedText
          numberOfLines={2}
          style={[
            styles.label,
            isCasino && [styles.casinoLabel, sizes.iconsTextCasino, Boolean(image) && styles.afterIcon],
            look.isLiveCasinoTab && styles.liveCasinoLabel,
            look.labelStyles,
            isSelected && [styles.selectedLabel, isCasino && styles.selectedCasinoColor],
            tab.tabLabelStyles,
          ]}
        >
          {label}
        </ThemedText>
      ) : (
        label
      )}
      {look.useSeperator && <ThemedView style={styles.separator} />}
    </ThemedButton>
  )
})

const glow = gradient('linear-gradient(-45deg, rgba(49, 174, 92, 0.63), rgb(35, 147, 74), rgba(23, 142, 64, 0.63))')

const styles = createStyle({
  strip: { flexGrow: 1, flexDirection: 'row' },
  wrapped: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' },
  tab: {
    width: 80,
    height: 60,
    margin: 3,
    justifyContent: 'center',
    gap: 4,
    borderRadius: '@tabBorderRadius',
    backgroundColor: '@tabBackground',
  },
  selectedTab: { backgroundColor: '@sportsTabsSelected' },
  icon: { width: 24, height: 24, tintColor: '@light2' },
  selectedIcon: { tintColor: '@goldText' },
  label: { fontSize: 11, lineHeight: 14, fontWeight: '500', textAlign: 'center', color: '@light2' },
  selectedLabel: { fontWeight: '700', color: '@sportsTabsText' },
  counter: { position: 'absolute', top: 2, left: 8, zIndex: 1, backgroundColor: '@dark5' },
  separator: { position: 'absolute', right: 0, width: 1, height: 20, backgroundColor: '@iconTabsSeparatorColor' },

  casinoTab: {
    minHeight: 44,
    paddingHorizontal: 12,
    borderRadius: 8,
    backgroundColor: '@casinoIconTabs',
    elevation: 4,
  },
  selectedCasinoTab: { backgroundColor: '@TabsWidgetSelectedCasinoTabBackgroundColor' },
  casinoIcon: { height: 20, resizeMode: 'contain', tintColor: '@casinoTabsIconColor' },
  casinoLabel: { marginHorizontal: 8, lineHeight: 16, fontWeight: '600', color: '@casinoTabsTextColor' },
  afterIcon: { marginLeft: 0 },
  selectedCasinoColor: { tintColor: '@casinoTabsSelectedIconColor', color: '@casinoTabsSelectedIconColor' },
  clear: { backgroundColor: 'transparent' },
  liveCasinoTab: { height: 42 },
  liveCasinoLabel: { width: 85, fontSize: 12, lineHeight: 16, textTransform: 'uppercase' },
})
