/*
 * Draws the sport selector in one of three looks, picked by `type`: icon tabs, buttons or links.
 * Each look is bound to a SelectedSportPM, and a press goes through its `onClick` to the caller's
 * `onSportChange`. The press itself changes no selection here; the highlight moves when the caller
 * passes a new `activeSport`. Buttons and links share the strip that holds them.
 */
import type { ReactNode } from 'react'
import { Globals } from '@/base/Globals'
import { core } from '@/core'
import { presenter } from '@/ui/binding/presenter'
import { getImages } from '@/ui/icons/getImages'
import { Strip } from '@/ui/layout/Strip'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'
import { Variables } from '@/ui/theme/Variables'
import { IconsTabs } from './IconsTabs'
import { SelectedSportPM, type SportSelectorProps } from './SelectedSportPM'

/** The sport selector above an event list. */
export function SportSelector(props: SportSelectorProps) {
  // An unknown or absent type ends up as links.
  if (props.type === 'v1') return <InplaySportTabs {...props} />
  return props.type === 'v2' ? <SportTabsV2 {...props} /> : <SportLinks {...props} />
}

/**
 * The tabs come from the core's tree of sports in play, not from the `sports` prop.
 */
const InplaySportTabs = presenter(SelectedSportPM, function InplaySportTabs({ pm }) {
  return (
    <IconsTabs
      tabs={core.sports.tree.inplaySports}
      selected={pm.selectedSport}
      onClick={(code) => pm.onClick(String(code))}
      sportIcons
      count
      tabStyles={styles.iconTab}
      selectedTabStyles={styles.selectedIconTab}
    />
  )
})

/**
 * A press on the selected button sends no code, which stands for all sports, so the button works
 * as a toggle.
 */
const SportTabsV2 = presenter(SelectedSportPM, function SportTabsV2({ pm, sports = [] }) {
  return (
    <Choices>
      {sports.map(({ id, code, name }) => {
        // `SelectedSportPM.update` stores the code in upper case and this comparison is exact, so
        // a sport must carry its code in upper case to be marked.
        const isSelected = code === pm.selectedSport
        return (
          <ThemedButton
            key={id}
            hitSlop={reach}
            aria-pressed={isSelected}
            style={[styles.button, isSelected && styles.selectedButton]}
            onPress={() => pm.onClick(isSelected ? undefined : code)}
          >
            <ThemedText style={[styles.buttonText, isSelected && styles.selectedButtonText]}>{name}</ThemedText>
          </ThemedButton>
        )
      })}
    </Choices>
  )
})

/**
 * Shared by all link selectors and undefined until the first of them renders. From then on `??=`
 * keeps the value, even when it is false, so a later change of the feature has no effect on it.
 */
let hasIcons: boolean | undefined

/**
 * Unlike the buttons, an active link sends its own code again when pressed, so links offer no way
 * back to all sports.
 */
const SportLinks = presenter(SelectedSportPM, function SportLinks({ pm, sports = [], activeSport }) {
  // Read once, so that lists don't change layout while on screen.
  hasIcons ??= Boolean(Globals.Features('sportLinks.v4'))
  // Read at every render, unlike `hasIcons`: it changes colours, not the layout.
  const active = Globals.Features('sportLinks.isActiveLinkButton') ? styles.linkActiveButton : styles.linkActive
  const { container, link } = Variables.SportLink
  return (
    <Choices style={[{ marginBottom: container.marginBottom }, hasIcons && styles.iconLinks]}>
      {sports.map(({ id, code, name }) => {
        // Compared with the prop as it came, not with the upper-case copy in `pm`, so the case
        // must match that of `activeSport`.
        const isActive = code === activeSport
        return (
          <ThemedButton
            key={id}
            hitSlop={reach}
            aria-pressed={isActive}
            style={[
              hasIcons ? styles.iconLink : styles.link,
              isActive && [active, { borderBottomWidth: Variables.SportLink.linkActive.borderWidth }],
            ]}
            onPress={() => pm.onClick(code)}
          >
            {hasIcons && <ThemedImage source={getImages(code, false, false, code)} style={styles.linkIcon} />}
            <ThemedText
              style={[styles.linkText, { fontSize: hasIcons ? 10 : link.fontSize }, isActive && styles.activeLinkText]}
            >
              {Globals.translate(`sport.name.${code.toLowerCase()}`, name)}
            </ThemedText>
          </ThemedButton>
        )
      })}
    </Choices>
  )
})

/**
 * `flexGrow` lets the content fill the strip when there are few choices, while a longer row can
 * still grow beyond it.
 */
function Choices({ children, style }: { children: ReactNode; style?: ThemedStyleProp }) {
  return (
    <Strip contentContainerStyle={{ flexGrow: 1 }}>
      <ThemedView style={[styles.strip, style]}>{children}</ThemedView>
    </Strip>
  )
}

/**
 * Extends the touch area of the 34-high buttons above and below. Nothing is added at the sides,
 * where neighbours stand only 8 apart.
 */
const reach = { top: 6, bottom: 6 }

/**
 * An icon tab has a transparent border from the start, so selecting it only changes a colour and
 * moves nothing. For links the width of the active border comes from the theme variables, and
 * `linkActive` adds just its colour.
 */
const styles = createStyle({
  iconTab: { width: 76, height: 56, margin: 0, borderBottomWidth: 2, borderBottomColor: 'transparent' },
  selectedIconTab: { borderBottomColor: '@tabsHeaderButtonActive' },
  strip: { minHeight: 44, paddingHorizontal: 8, flexDirection: 'row', alignItems: 'center', gap: 8 },
  button: {
    height: 34,
    paddingHorizontal: 14,
    justifyContent: 'center',
    borderRadius: 17,
    backgroundColor: '@sportsTabsbackgroundColor',
  },
  selectedButton: { backgroundColor: '@sportsTabsBackgroundV2' },
  buttonText: { fontSize: 14, lineHeight: 18, fontWeight: '600', color: '@sportsTabsText' },
  selectedButtonText: { color: '@sportsTabsSelectedV2' },
  link: { height: 34, paddingHorizontal: 10, justifyContent: 'center', borderRadius: 6 },
  linkActive: { backgroundColor: '@sportLinkActiveBackground', borderBottomColor: '@sportLinkActiveBorder' },
  linkActiveButton: { backgroundColor: '@sportWidgetActiveBackground' },
  linkText: { lineHeight: 18, fontWeight: '600', color: '@light2' },
  activeLinkText: { fontWeight: '700', color: '@white' },
  iconLinks: { marginTop: 10 },
  iconLink: {
    height: 34,
    paddingHorizontal: 10,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    borderRadius: 6,
    backgroundColor: '@dark3',
  },
  linkIcon: { width: 10, height: 10, tintColor: '@goldText' },
})
