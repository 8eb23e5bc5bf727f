/*
 * Supplies the pieces from which the footers are assembled. Those that depend on settings,
 * translations or the chosen language read them from `Globals` and `localeStore` while rendering,
 * and are observers for that reason; the plain link draws only its props. A piece whose main
 * setting is empty returns null, so layouts can place it without checking first. Outside addresses
 * from the settings pass through `secureUrl` before they become links.
 */
import { observer } from 'mobx-react-lite'
import type { LayoutChangeEvent } from 'react-native'
import { Globals } from '@/base/Globals'
import { closeRegistration } from '@/base/modalSlots'
import { localeStore } from '@/i18n/localeStore'
import { TextLink } from '@/ui/controls/TextLink'
import { getImages } from '@/ui/icons/getImages'
import type { IconProps } from '@/ui/icons/iconStyle'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'
import { Variables } from '@/ui/theme/Variables'
import { FooterOutsideLinks, secureUrl } from './footerOutsideLinks'
import { footerStyles } from './footerStyles'

interface FooterLinkProps {
  label: string
  to?: string | undefined
  /**
   * Required even when `to` is given; both are handed to the button.
   */
  onPress: () => void
  darkContent?: boolean | undefined
  /** After it, halfway to the next link. */
  hasDot?: boolean
  style?: ThemedStyleProp
  onLayout?: (event: LayoutChangeEvent) => void
}

/**
 * `hasDot` and `darkContent` are taken out so that they do not reach the button with the remaining
 * props. `style` is taken out to be merged: the caller's comes last and wins, as with the half
 * width in `MiniFooter`.
 */
export function FooterLink({ label, darkContent, hasDot, style, ...link }: FooterLinkProps) {
  return (
    <ThemedButton accessibilityRole="link" {...link} style={[styles.link, style]}>
      <ThemedText style={[styles.linkText, darkContent && styles.darkLinkText]}>{label}</ThemedText>
      {hasDot && <ThemedView style={styles.dot} />}
    </ThemedButton>
  )
}

/**
 * "twitter" becomes "twitter-with-circle", while "instagram" stays as it is. The cast lets a name
 * from the settings pass the type check, so an unknown icon name is not caught at compile time.
 */
const iconOf = (name: string) =>
  (name === 'facebook' || name === 'twitter' ? `${name}-with-circle` : name) as IconProps['name']

/**
 * An entry with `local` shows a bundled image, and one without it an Entypo icon found by its
 * name. The translated title is set as the accessibility label even when `showTitles` is off,
 * because an icon alone gives a screen reader nothing to say.
 */
export const SocialIcons = observer(function SocialIcons(props: { vertical?: boolean; showTitles?: boolean }) {
  const networks = Globals.Features('footer.social')
  if (!networks.length) return null
  return (
    <ThemedView style={[footerStyles.row, props.vertical && styles.column]}>
      {networks.map(({ name, url, local }) => {
        const title = Globals.translate(`footer.${name}`, name)
        return (
          <ThemedButton
            key={name}
            accessibilityRole="link"
            accessibilityLabel={title}
            style={footerStyles.target}
            to={secureUrl(url)}
          >
            {local ? (
              <ThemedImage source={getImages(local)} style={[Variables.SocialLinks.icon, styles.localIcon]} />
            ) : (
              <ThemedEntypoIcon name={iconOf(name)} size={30} style={styles.icon} />
            )}
            {props.showTitles && <ThemedText style={footerStyles.text}>{title}</ThemedText>}
          </ThemedButton>
        )
      })}
    </ThemedView>
  )
})

/**
 * Registration is closed before the navigation, so that the page does not open behind it.
 */
function openResponsibleGaming(): void {
  closeRegistration()
  Globals.navigate('CMS', { route: 'responsible-gaming' })
}

/**
 * The texts and the logo sit inside one outer text, so they flow and wrap as a single centred
 * paragraph. The explicit spaces are needed because JSX drops whitespace at line breaks.
 */
export const ResponsibleGamingMessageView = observer(function ResponsibleGamingMessageView() {
  const logo = Globals.Features('responsibleGaming.extraLogo')
  return (
    <ThemedButton
      accessibilityRole="link"
      style={styles.gaming}
      to="/responsible-gaming"
      onPress={openResponsibleGaming}
    >
      <ThemedText style={styles.gamingText}>
        {Globals.Features('responsibleGaming.message')}
        {/* On a line of its own, or the number would wrap at its hyphens. */}
        {'\n'}
        <ThemedText style={styles.helpline}>{Globals.Features('responsibleGaming.helplineNumber')}</ThemedText>{' '}
        {logo ? <ThemedImage source={logo} style={styles.gamingLogo} /> : null}{' '}
        {Globals.Features('responsibleGaming.messageBottom')}
      </ThemedText>
    </ThemedButton>
  )
})

/**
 * The highlight follows `localeStore.locale`, not the press: it moves once the store has taken the
 * new language. `code` must equal the store's locale exactly, or no entry is highlighted. The
 * promise of the change is deliberately not awaited.
 */
export const LanguageSelector = observer(function LanguageSelector() {
  return (
    <ThemedView style={Variables.LanguageSelector}>
      <ThemedText style={[footerStyles.heading, styles.language]}>
        {Globals.translate('header.language.title').toUpperCase()}
      </ThemedText>
      <ThemedView style={footerStyles.row}>
        {Globals.Features('locale.langAvailableToSelect').map(({ code, label }) => (
          <ThemedButton
            key={code}
            style={[footerStyles.target, styles.half]}
            onPress={() => void localeStore.setTranslationOnChange(code)}
          >
            <ThemedText style={code === localeStore.locale ? styles.language : styles.otherLanguage}>
              {label}
            </ThemedText>
          </ThemedButton>
        ))}
      </ThemedView>
    </ThemedView>
  )
})

/** The licence statement, with a link to the regulator's register. */
export const AdditionalText = observer(function AdditionalText({ after = '' }: { after?: string | undefined }) {
  const [text, reference] = [Globals.Features('footer.additionalText'), Globals.Features('footer.additionalTextRef')]
  // Without a regulator address the reference stays readable as plain text: a reference "123" is
  // then shown but cannot be pressed.
  const { regulator } = FooterOutsideLinks
  // The statement carries the rest: without it, neither the reference nor `after` is shown.
  if (!text) return null
  return (
    <ThemedText style={footerStyles.text}>
      {text}{' '}
      {reference && regulator ? (
        <TextLink style={footerStyles.underlined} to={secureUrl(regulator)}>
          {reference}
        </TextLink>
      ) : (
        reference
      )}{' '}
      {after}
    </ThemedText>
  )
})

/**
 * The dot is 5 wide and shifted 2.5 past the right edge, so its centre lies exactly on the border
 * between two links. Its absolute position keeps it from taking room beside the label.
 */
const styles = createStyle({
  link: { minHeight: 44, paddingHorizontal: 12, flexDirection: 'row', alignItems: 'center' },
  linkText: { flexShrink: 1, fontSize: '@footerLinkTextFontSize', fontWeight: '600', color: '@footerLinkText' },
  darkLinkText: { color: '@footerDarkLinkText' },
  dot: {
    position: 'absolute',
    right: -2.5,
    width: 5,
    height: 5,
    borderRadius: 2.5,
    backgroundColor: '@footerDotBackground',
  },
  column: { flexDirection: 'column' },
  icon: { color: '@footerDarkIconColor' },
  localIcon: { tintColor: '@socialLinkIconsColor' },
  gaming: { minHeight: 44, margin: 20, justifyContent: 'center' },
  gamingText: { fontSize: 12, lineHeight: 17, textAlign: 'center', color: '@responsibleGamingText' },
  helpline: { fontWeight: '700' },
  gamingLogo: { width: 20, height: 22, resizeMode: 'contain' },
  half: { width: '50%' },
  language: { color: '@mainText' },
  otherLanguage: { color: '@altText' },
})
