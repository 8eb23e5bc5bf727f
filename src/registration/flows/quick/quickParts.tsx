/*
 * Supplies the pieces that surround the fields in the stepwise registration: progress, welcome
 * offer, logos, legal texts and the way to the login. They hold no state of their own and draw
 * from their props, the feature settings and the translations. LinkedText is shared, turning
 * translated HTML into text with links for the terms here and for the greeting of an update. The
 * one action is the change to the login, which gives up the registration before it opens the other
 * form.
 */
import { useWindowDimensions } from 'react-native'
import { Globals } from '@/base/Globals'
import { PromotionWidgetView } from '@/cms/widgets/promotions/PromotionWidgetView'
import { readHtml } from '@/cms/widgets/text/html'
import { domainStore, getWebUrlFromApp } from '@/config/domainStore'
import type { PromotionWidget } from '@/core/cms/PromotionWidget'
import { localeStore } from '@/i18n/localeStore'
import { columnOf } from '@/platform/column'
import { httpScheme } from '@/platform/url'
import { registrationStore } from '@/registration/store/registrationStore'
import { ConnexMessage } from '@/session/compliance/ConnexMessage'
import { loginStore } from '@/session/login/loginStore'
import { Link } from '@/ui/controls/Link'
import { TextLink } from '@/ui/controls/TextLink'
import { placeholder } from '@/ui/lazy/placeholder'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'

const { Features, translate } = Globals

/**
 * Here active counts from 1 while the cells count from 0, so the cells below it are coloured. Step
 * 2 of 4 is labelled 2/4 and colours the cells 0 and 1, which includes the current step.
 */
export function RegistrationStepBar({ active, stepsCount }: { active: number; stepsCount: number }) {
  return (
    <ThemedView style={styles.block}>
      <ThemedText style={styles.stepLabel}>{`${translate('general.step')} ${active}/${stepsCount}`}</ThemedText>
      <ThemedView style={styles.cells}>
        {Array.from({ length: stepsCount }, (_, index) => (
          <ThemedView key={index} style={[styles.cell, index < active && styles.reached]} />
        ))}
      </ThemedView>
    </ThemedView>
  )
}

/** Without the promotion's buttons, which lead to the registration that is open already. */
export function WelcomeOffer({ widget }: { widget: PromotionWidget }) {
  // The promotion's data is read without a check, so this is to be drawn only once the widget has
  // loaded, as the view does. The widget leaves out its own texts, and the title and details are
  // drawn below the picture instead.
  const { title, promoDetails } = widget.promotion.data
  return (
    <ThemedView style={styles.offer}>
      <PromotionWidgetView widget={widget} noTexts />
      <ThemedView style={styles.offerTexts}>
        <ThemedText style={styles.offerTitle}>{title}</ThemedText>
        <ThemedText>{promoDetails}</ThemedText>
      </ThemedView>
    </ThemedView>
  )
}

/** The usual shape of the picture, with two lines of text. */
export const WelcomeOfferPlaceholder = () => placeholder(columnOf(useWindowDimensions().width) / 2.5 + 43)

export function LogoRow() {
  // French has its own link and its own picture. Both follow this one value, so they can't come
  // from different languages.
  const isFrench = localeStore.locale === 'fr'
  // The same setting is the destination and the label that a screen reader speaks, as the picture
  // has no text.
  const link = Features(isFrench ? 'header.secondaryLogoLinkFr' : 'header.secondaryLogoLink')
  return (
    <ThemedView style={[styles.block, styles.row]}>
      {!Features('header.showCenteredTopLogo') && (
        <ThemedImage
          source={Features('header.differentHeaderLogo') ? '@logoHeader' : '@logo'}
          resizeMode="contain"
          style={styles.logo}
        />
      )}
      {Features('header.secondaryLogo') && (
        <ThemedButton accessibilityRole="link" accessibilityLabel={link} to={link}>
          <ThemedImage
            source={isFrench ? '@logoSecondaryFr' : '@logoSecondary'}
            resizeMode="contain"
            style={styles.logo}
          />
        </ThemedButton>
      )}
    </ThemedView>
  )
}

/** A translation in HTML. Its links open in the browser, as one of the app's pages would be hidden by the modal. */
export const LinkedText = ({ html }: { html: string }) =>
  readHtml(html).map((block, at) => (
    <ThemedText key={at} style={[styles.block, styles.small]}>
      {'spans' in block &&
        block.spans.map(({ href, text }, index) =>
          href ? (
            <TextLink key={index} to={href} style={styles.link}>
              {text}
            </TextLink>
          ) : (
            text
          ),
        )}
    </ThemedText>
  ))

/**
 * The next argument is the label of the submit button, so the sentence about the terms names the
 * button that the customer sees.
 */
export function OfferTerms({ next, bonusTCLink }: { next: string; bonusTCLink: string }) {
  const host = getWebUrlFromApp(domainStore.domain)
  // There is no slash at the end. The four paths below add their own, and bonusTCLink is joined
  // directly, so a path that starts with a slash is what fits.
  const site = `${httpScheme(host)}://${host}/${Globals.language}`
  // These keys are the placeholders' names in the translation. Renaming one here without changing
  // the translations would leave its link unfilled.
  const links = {
    termsLink: `${site}/terms-and-conditions`,
    privacyLink: `${site}/privacy-policy`,
    agePolicy: `${site}/age-and-verification-policy`,
    cookieLink: `${site}/cookie-policy`,
  }
  return (
    <ThemedView style={styles.block}>
      <LinkedText html={translate('register.termsText', '', { next, ...links })} />
      <Link to={site + bonusTCLink}>See Welcome Offer T&Cs</Link>
    </ThemedView>
  )
}

/**
 * The registration is abandoned first, so a submit still waiting for its answer finds the modal
 * closed and logs nobody in, and the login form does not open beneath it.
 */
function logInInstead(): void {
  registrationStore.abandon()
  loginStore.onLoginClick()
}

/**
 * The login goes through logInInstead and not through a plain link, because the open registration
 * has to be given up on the way.
 */
export function ExistingUser() {
  return (
    <>
      <ThemedView style={[styles.block, styles.row]}>
        <ThemedText>{translate('register.already_have_account')}</ThemedText>
        <Link onPress={logInInstead}>{translate('register.login_here')}</Link>
      </ThemedView>
      <ConnexMessage />
    </>
  )
}

/**
 * The offer ignores presses as a whole, since its promotion would lead to the registration that is
 * already open. The reached style comes after cell in the list of styles, so its colour replaces
 * the dark one. Each cell has flex 1, so the bar fills the same width for any number of steps.
 */
const styles = createStyle({
  block: { marginBottom: 16 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'center', gap: 8 },
  offer: { pointerEvents: 'none' },
  offerTexts: { paddingHorizontal: 16, paddingTop: 4 },
  offerTitle: { fontSize: 16, lineHeight: 22, fontWeight: '700', color: '@goldText' },
  stepLabel: { marginBottom: 6, fontSize: 14, lineHeight: 20, fontWeight: '600' },
  cells: { flexDirection: 'row', gap: 4 },
  cell: { flex: 1, height: 4, borderRadius: 2, backgroundColor: '@dark4' },
  reached: { backgroundColor: '@bc1' },
  logo: { width: 120, height: 44 },
  small: { fontSize: 12, lineHeight: 18, color: '@registerViewBottomTextColor' },
  link: { textDecorationLine: 'underline', color: '@registrationBottomTextLink' },
})
