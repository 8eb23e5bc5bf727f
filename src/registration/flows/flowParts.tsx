/*
 * Small building blocks that the registration views share: the bar for the buttons, headings and
 * notes, and the two blocks that may close a form. They hold no state and take their look from
 * registrationViewStyles, with the brand's settings on top. Both the footer and the responsible
 * gaming line can lead away from the form, so they are given a way to leave it.
 */
import type { ComponentProps, ReactNode } from 'react'
import { Globals } from '@/base/Globals'
import { Footer } from '@/cms/footer/Footer'
import { leaveForPage } from '@/registration/fields/switchKinds'
import { registrationStore } from '@/registration/store/registrationStore'
import { useModalInsets } from '@/ui/overlays/useModalInsets'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'
import { Variables } from '@/ui/theme/Variables'
import { registrationViewStyles } from './registrationViewStyles'

const { Features } = Globals

/** Stays below the scrolling form. */
export function ButtonBar({ children }: { children: ReactNode }) {
  // The inset is added to the bar's own 12, so with an inset of 34 the padding is 46.
  const { bottom } = useModalInsets()
  return <ThemedView style={[registrationViewStyles.buttonBar, { paddingBottom: 12 + bottom }]}>{children}</ThemedView>
}

/**
 * The ref is an ordinary prop here and reaches ThemedText with the spread. Only style is taken
 * out, so that it can come last and win over the shared and the brand's styles.
 */
type FormHeadingProps = Pick<ComponentProps<typeof ThemedText>, 'ref' | 'children'> & { style?: ThemedStyleProp }

/** The title of a form, or of one of its steps. */
export const FormHeading = ({ style, ...props }: FormHeadingProps) => (
  <ThemedText
    accessibilityRole="header"
    {...props}
    style={[registrationViewStyles.header, Variables.RegisterView.formHeader, style]}
  />
)

/** Takes no room when the brand has no text for it. */
export const Note = ({ text, style }: { text: string | false | undefined; style?: ThemedStyleProp }) =>
  text ? <ThemedText style={[registrationViewStyles.text, style]}>{text}</ThemedText> : null

/** The site's footer at the end of a form, across the form's margins. */
export const RegistrationFooter = () => (
  <ThemedView style={styles.footer}>
    <Footer darkContent noLogos isRegisterView modalClose={registrationStore.close} />
  </ThemedView>
)

export function ResponsibleGamingLine() {
  return (
    <ThemedButton
      accessibilityRole="link"
      onPress={() => leaveForPage('responsible-gaming')}
      style={[styles.line, Features('registration.RGComponentsAltered') && styles.logoFirst]}
    >
      <ThemedText style={styles.text}>
        {Features('responsibleGaming.message')}{' '}
        <ThemedText style={styles.number}>{Features('responsibleGaming.helplineNumber')}</ThemedText>
      </ThemedText>
      <ThemedImage source={Features('responsibleGaming.extraLogo') || '@rg'} resizeMode="contain" style={styles.logo} />
    </ThemedButton>
  )
}

/**
 * logoFirst works only because it follows line in the style array: its row-reverse replaces the
 * row there and puts the logo before the text without changing the markup. The footer's negative
 * margin undoes the form's side margins.
 */
const styles = createStyle({
  footer: { marginTop: 24, marginHorizontal: -16 },
  line: { minHeight: 44, marginBottom: 16, flexDirection: 'row', alignItems: 'center', gap: 12 },
  logoFirst: { flexDirection: 'row-reverse' },
  text: { flex: 1, fontSize: 12, lineHeight: 16, color: '@light2' },
  number: { fontWeight: '700' },
  logo: { width: 30, height: 30 },
})
