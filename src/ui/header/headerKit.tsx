/*
 * Draws the small parts that screens and headers are put together from: buttons, the title, status
 * lozenges, the spinner and the empty notice. Where a part has something to decide, its model in
 * `headerKitModels` does so, and `presenter` hands that model to the view as `pm` beside the
 * props. Colours that begin with @ name theme tokens, while the others are used as written.
 */
import { ActivityIndicator, StyleSheet, View, type ColorValue } from 'react-native'
import { Globals } from '@/base/Globals'
import { device } from '@/platform/device'
import { presenter } from '@/ui/binding/presenter'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { BackButtonModel, HeaderTitleModel, SettledBetStatusModel, type ScreenNavigation } from './headerKitModels'

/**
 * Shared by both buttons to keep them the same size: an icon of 24 with a padding of 10 on each
 * side makes 44.
 */
const headerButton = createStyle({
  button: { padding: 10, borderRightWidth: 0, borderRightColor: '@helperButtonContainerBorder' },
  icon: { color: '@helperButton' },
})

/**
 * With a route, `inAccountOverview` and no betslip tab, a press navigates to the route. In all
 * other cases it goes one step back, and then opens the betslip if both a route and a tab are
 * given.
 */
export const BackButton = presenter(BackButtonModel, function BackButton({ pm }) {
  return (
    <ThemedButton accessibilityLabel="Back" style={headerButton.button} onPress={pm.onPress}>
      <ThemedEntypoIcon name="chevron-left" size={24} style={headerButton.icon} />
    </ThemedButton>
  )
})

/**
 * Has no options to weigh, so it calls the given navigation directly. The label tells what a press
 * does, not what the icon shows.
 */
export function MoreButton({ navigation }: { navigation: Pick<ScreenNavigation, 'goBack'> }) {
  return (
    <ThemedButton accessibilityLabel="Back" style={headerButton.button} onPress={() => navigation.goBack()}>
      <ThemedEntypoIcon name="dots-three-vertical" size={24} style={headerButton.icon} />
    </ThemedButton>
  )
}

/**
 * The wide entries lie over the full width of the parent and take no room from their siblings.
 * `gap` comes last in the style list, so on iOS its -20 also replaces the `left: 0` of the wide
 * container.
 */
const titleStyles = createStyle({
  container: { flex: 1, alignSelf: 'stretch', justifyContent: 'center' },
  title: { marginBottom: 3, fontSize: 16, fontWeight: '700', textAlign: 'center', color: '@helperHeaderTitle' },
  subtitle: { fontSize: 12, fontWeight: '500', textAlign: 'center', color: '@helperHeaderSubTitle' },
  gap: { left: device.isIos ? -20 : 0 },
  wideContainer: { position: 'absolute', left: 0, right: 0, justifyContent: 'center' },
  wideText: { marginLeft: 15, fontWeight: 'bold', textAlign: 'center', alignSelf: 'stretch' },
  wideTitle: { color: '@helperHeaderTitle' },
  wideSubtitle: { color: '@helperHeaderSubTitle' },
})

/** A page that opens moves the focus there. */
const heading = { accessibilityRole: 'header', 'aria-level': 1 } as const

/**
 * The heading role goes to the line that names the page: the title, or the subtitle with
 * `isPageBelow`. That flag therefore needs a non-empty subtitle, or no line is a heading.
 */
export const HeaderTitle = presenter(HeaderTitleModel, function HeaderTitle({ pm, isPageBelow }) {
  // Also decides the wording: only the wide layout looks the title up, "Live Casino" under
  // `widget.casinoTitle.liveCasino`, with the title itself as the fallback.
  const wide = Boolean(Globals.Features('dravi'))
  return (
    <ThemedView style={[wide ? titleStyles.wideContainer : titleStyles.container, pm.gap && titleStyles.gap]}>
      <ThemedText
        {...(!isPageBelow && heading)}
        numberOfLines={1}
        style={wide ? [titleStyles.wideText, titleStyles.wideTitle] : titleStyles.title}
      >
        {wide ? pm.translatedTitle : pm.title}
      </ThemedText>
      {pm.hasSubtitle && (
        <ThemedText
          {...(isPageBelow && heading)}
          numberOfLines={1}
          style={wide ? [titleStyles.wideText, titleStyles.wideSubtitle] : titleStyles.subtitle}
        >
          {pm.subtitle}
        </ThemedText>
      )}
    </ThemedView>
  )
})

/**
 * `live` and `suspended` are laid over `lozenge`, whose border width of 0 hides their border
 * colours. `status` stands alone, as a box of 75 by 25 around its text.
 */
const lozenges = createStyle({
  lozenge: {
    paddingVertical: 1,
    paddingHorizontal: 3,
    marginRight: 8,
    borderRadius: 2,
    borderWidth: 0,
    overflow: 'hidden',
    fontWeight: 'bold',
  },
  live: {
    fontSize: 8,
    color: '@helperEventLiveLabelText',
    backgroundColor: '@helperEventLiveLabelBackground',
    borderColor: '@liveLabelBorder',
  },
  suspended: {
    fontSize: 12,
    color: '@eventSuspendedLabelText',
    backgroundColor: '@eventSuspendedLabelBackground',
    borderColor: '@eventSuspendedLabelBorder',
  },
  status: {
    height: 25,
    width: 75,
    maxWidth: 100,
    paddingHorizontal: 3,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 2,
  },
  statusText: { fontSize: 11, fontWeight: '700', color: 'white' },
  statusTextOnWhite: { color: 'black' },
})

export function LiveLozenge() {
  return (
    <ThemedText style={[lozenges.lozenge, lozenges.live]}>
      {Globals.translate('mybets.bet_status.live', 'Live')}
    </ThemedText>
  )
}

export function SuspendedLozenge() {
  return <ThemedText style={[lozenges.lozenge, lozenges.suspended]}>SUSPENDED</ThemedText>
}

export const SettledBetStatusLozenge = presenter(
  SettledBetStatusModel,
  function SettledBetStatusLozenge({ pm, status }) {
    // An unknown status still has a look, with an empty label and a background of its own, so
    // nothing here needs a null check. The token name comes without its @, which is added below.
    const { label, background } = pm.look
    return (
      <ThemedView style={[lozenges.status, { backgroundColor: `@${background}` }]}>
        <ThemedText numberOfLines={1} style={[lozenges.statusText, status === 'NOT_SET' && lozenges.statusTextOnWhite]}>
          {label}
        </ThemedText>
      </ThemedView>
    )
  },
)

const { middle } = StyleSheet.create({
  middle: { flex: 1, width: '100%', alignItems: 'center', justifyContent: 'center', paddingVertical: 40 },
})

export function Loading() {
  return (
    <View style={middle}>
      <ActivityIndicator accessibilityLabel="Loading" color={desiredSkinTheme.spinnerActivityIndicator} />
    </View>
  )
}

interface NoEventsFoundProps {
  text?: string
  color?: ColorValue
}

/**
 * The default colour is a plain white and no theme token, so it does not follow the theme. On a
 * light background the caller has to pass a colour.
 */
export function NoEventsFound({ text = 'No Events Found', color = 'white' }: NoEventsFoundProps) {
  return (
    <ThemedView style={middle}>
      <ThemedText style={{ color }}>{text}</ThemedText>
    </ThemedView>
  )
}
