import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { localeStore } from '@/i18n/localeStore'
import { Button } from '@/ui/controls/Button'
import { TextLink } from '@/ui/controls/TextLink'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { Variables } from '@/ui/theme/Variables'
import { FooterLogo } from './FooterLogo'
import { secureUrl } from './footerOutsideLinks'
import { FooterSections, type FooterLayoutProps } from './FooterSections'
import { footerStyles } from './footerStyles'

export const FooterV2 = observer(function FooterV2(props: FooterLayoutProps) {
  // Both functions are called without `Globals` in front of them, so neither may depend on `this`.
  const { translate, Features } = Globals
  // The locale must match exactly: a licence listed for "en" is left out while the store holds
  // "en-us".
  const licences = Features('footer.igamingLogo').filter(({ locale }) => locale === localeStore.locale)
  const [copyright, site] = [translate('footer.copyright'), translate('footer.textUrl')]
  return (
    <>
      <FooterSections {...props} layout="v2">
        <Logos logos={[...licences, ...Features('footer.logos')]} />
        <Logos title={translate('footer.partners')} logos={Features('footer.partners')} />
        <Logos title={translate('footer.paymentMethods')} logos={Features('footer.payments')} />
        <Line text={copyright && `© ${new Date().getFullYear()} ${copyright}`} />
        <Line text={translate('footer.text1')} />
        {Features('footer.textUrl') && site ? (
          <TextLink style={[footerStyles.text, footerStyles.underlined]} to={secureUrl(site)}>
            {site}
          </TextLink>
        ) : null}
        <ThemedView style={[footerStyles.row, footerStyles.logos]}>
          <Line text={translate('footer.text2')} />
          <FooterLogo image="@agenineteen" style={styles.age} />
        </ThemedView>
      </FooterSections>
      {props.onBackToTop && (
        <Button
          kind="second"
          label={translate('footer.backToTopBtn')}
          style={[styles.backToTop, Variables.FooterView.backToTop]}
          onPress={props.onBackToTop}
        />
      )}
    </>
  )
})

/**
 * Empty text gives null instead of an empty element.
 */
const Line = ({ text }: { text: string }) => (text ? <ThemedText style={footerStyles.text}>{text}</ThemedText> : null)

/**
 * The empty check comes before the title, or a heading would stand over nothing. Keys are
 * positions because the same image may occur twice in a list.
 */
function Logos({ title, logos }: { title?: string; logos: readonly { img: string; url?: string }[] }) {
  if (!logos.length) return null
  return (
    <>
      {title ? <ThemedText style={footerStyles.heading}>{title.toUpperCase()}</ThemedText> : null}
      <ThemedView style={[footerStyles.row, footerStyles.logos]}>
        {logos.map(({ img, url }, index) => (
          <FooterLogo key={index} image={img} url={url} style={styles.logo} />
        ))}
      </ThemedView>
    </>
  )
}

/**
 * Five logos at the minimum of 20% would fill the row before the gaps of 16 are added, so at most
 * four fit. The maximum of 33% stops a single logo from growing across the whole width.
 */
const styles = createStyle({
  logo: { flexGrow: 1, minWidth: '20%', maxWidth: '33%', height: 70 },
  age: { width: 40, height: 40 },
  backToTop: { marginHorizontal: 16 },
})
