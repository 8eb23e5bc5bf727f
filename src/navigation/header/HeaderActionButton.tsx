/*
 * Draws one button whose frame, capitals and padding are set by brand flags and by the theme's
 * size variables. The style array runs from general to specific, so the sizes for the kind
 * override the shared frame. While an action is in progress, a spinner takes the place of the
 * text.
 */
import { observer } from 'mobx-react-lite'
import { ActivityIndicator, useWindowDimensions } from 'react-native'
import { Globals } from '@/base/Globals'
import { columnOf } from '@/platform/column'
import { device } from '@/platform/device'
import { capitalised } from '@/ui/format/texts'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedText } from '@/ui/theme/themed'
import { Variables } from '@/ui/theme/Variables'

interface HeaderActionButtonProps {
  text: string
  onPress: () => void
  /**
   * Also the key under which the background is found in the styles below, so a new kind needs an
   * entry there.
   */
  kind: 'login' | 'register'
  /**
   * The spinner is hidden from screen readers; they get the busy state and the unchanged label
   * instead.
   */
  inProgress?: boolean
}

/** Reaches the header's bottom edge and no further, where the sport slider begins. */
const slop = { top: 30, left: 10, right: 10, bottom: 12 }

/** The header's login or register button. */
export const HeaderActionButton = observer(function HeaderActionButton({
  text,
  onPress,
  kind,
  inProgress,
}: HeaderActionButtonProps) {
  // The hook renders the button again when the window is resized, so the minimum width follows. A
  // column of 360 and a scale of 4 would give 90.
  const { width } = useWindowDimensions()
  const inCapitals = Boolean(Globals.Features('header.actionButtonsToUpperCase'))
  const isFramed = Boolean(Globals.Features('header.borderedActionButtons'))
  // Matters for framed buttons only: it picks the compact padding and drops the extra Android
  // padding.
  const isCompact = inCapitals || Boolean(Globals.Features('header.useFirstLetter'))
  const { text: textSizes, borderedText, loginButton, registerButton } = Variables.HeaderActionButton
  // Taken out because it is no style property. Despite its place among the login sizes, it is
  // applied to both kinds, on Android with the full frame.
  const { paddingBottomAndroid, ...loginSizes } = loginButton
  return (
    <ThemedButton
      accessibilityLabel={text}
      accessibilityState={{ busy: inProgress }}
      aria-busy={inProgress}
      hitSlop={slop}
      style={[
        styles.button,
        { minWidth: columnOf(width) / desiredSkinTheme.headerActionButtonScale },
        isFramed && (isCompact ? styles.compact : styles.framed),
        isFramed && styles[kind],
        isFramed && (kind === 'login' ? loginSizes : registerButton),
        isFramed && !isCompact && device.isAndroid && { paddingBottom: paddingBottomAndroid },
      ]}
      onPress={onPress}
    >
      {inProgress ? (
        <ActivityIndicator aria-hidden size="small" color="black" />
      ) : (
        <ThemedText numberOfLines={1} style={[styles.text, textSizes, isFramed && borderedText]}>
          {inCapitals ? text.toUpperCase() : capitalised(text)}
        </ThemedText>
      )}
    </ThemedButton>
  )
})

/**
 * The border colour of register replaces that of framed, as it comes later in the array.
 */
const styles = createStyle({
  button: { height: 32, alignItems: 'center', justifyContent: 'center' },
  compact: { paddingTop: 3, paddingBottom: 4, borderRadius: 3 },
  framed: {
    paddingTop: 5,
    paddingBottom: 3,
    borderWidth: 0.5,
    borderColor: '@actionButtonsBorder',
    borderRadius: '@actionButtonsBorderRadious',
  },
  login: { backgroundColor: '@headerActionLoginButton' },
  register: {
    backgroundColor: '@headerActionRegisterButton',
    borderColor: '@headerActionRegisterButtonBorderColor',
  },
  text: {
    fontSize: 12,
    lineHeight: 16,
    fontWeight: '700',
    letterSpacing: 0.3,
    textAlign: 'center',
    color: '@headerActionButtonText',
  },
})
