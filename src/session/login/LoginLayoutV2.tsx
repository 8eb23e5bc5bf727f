import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { buildSettings } from '@/brand/buildSettings'
import { openOutside } from '@/platform/links/openOutside'
import { Link } from '@/ui/controls/Link'
import { imageSourceOf } from '@/ui/theme/imageSourceOf'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'
import { LoginForm } from './LoginForm'
import type { LoginLayoutProps } from './LoginLayoutV1'

const { helpOrganisationUrl, regulatorUrl } = buildSettings

/** The settings may hold a URL without a scheme. */
const siteOf = (url: string) => `https://${url.replace(/^https?:\/\//i, '')}`
const openSite = (url: string) => openOutside(siteOf(url))

export const LoginLayoutV2 = observer(function LoginLayoutV2({ pm }: LoginLayoutProps) {
  const help = Globals.Features('login.layoutV2') ? undefined : Globals.Features('responsibleGaming')
  const connexLink = Globals.Features('responsibleGaming.connexLink')
  return (
    <LoginForm pm={pm} icons layout={styles}>
      {help && (
        <ThemedView style={styles.foot}>
          <ThemedView style={styles.register}>
            <ThemedText style={styles.text}>{Globals.translate('login.no_account')}</ThemedText>
            <Link onPress={pm.register}>{Globals.translate('header.register')}</Link>
          </ThemedView>
          <ThemedText style={styles.text}>
            {Globals.Features('responsibleGaming.useTranslationMessage')
              ? Globals.translate('responsibleGaming.message', help.message)
              : help.message}
          </ThemedText>
          {connexLink ? (
            <Link to={siteOf(connexLink)} style={styles.connex}>
              {connexLink}
            </Link>
          ) : null}
          <ThemedText style={styles.bold}>{help.helplineNumber}</ThemedText>
          <ThemedView style={styles.signs}>
            {Globals.Features('login.igologo') && <RegulatorLogo />}
            <ThemedButton
              accessibilityRole="link"
              accessibilityLabel={Globals.translate('popup.logged_out.responsibleGaming')}
              onPress={helpOrganisationUrl ? () => openSite(helpOrganisationUrl) : pm.openResponsibleGaming}
            >
              <ThemedImage source="@rg" style={styles.sign} />
            </ThemedButton>
            <ThemedImage accessible={false} source="@ageplus" style={styles.sign} />
          </ThemedView>
          {help.messageBottom ? <ThemedText style={styles.text}>{help.messageBottom}</ThemedText> : null}
        </ThemedView>
      )}
    </LoginForm>
  )
})

/** The logo that the footer shows too. Without the regulator's URL it is no link. */
const RegulatorLogo = observer(function RegulatorLogo() {
  const image = Globals.Features('footer.images.gambling')
  if (!image) return null
  const label = Globals.translate('footer.logo.regulator')
  if (!regulatorUrl) return <ThemedImage accessibilityLabel={label} source={imageSourceOf(image)} style={styles.sign} />
  return (
    <ThemedButton accessibilityRole="link" accessibilityLabel={label} onPress={() => openSite(regulatorUrl)}>
      <ThemedImage source={imageSourceOf(image)} style={styles.sign} />
    </ThemedButton>
  )
})

const styles = createStyle({
  forgotten: { flexDirection: 'row', justifyContent: 'flex-end', marginTop: 16 },
  link: { textDecorationLine: 'underline' },
  foot: { alignItems: 'center', gap: 12, marginTop: 32 },
  register: { flexDirection: 'row', alignItems: 'baseline', gap: 6 },
  text: { fontSize: 12, lineHeight: 18, textAlign: '@responsibleGamingTextAlign', color: '@responsibleGamingText' },
  connex: { color: '@loginModalConnexLink' },
  bold: { fontSize: 14, fontWeight: '700', color: '@white' },
  signs: { flexDirection: 'row', gap: 24 },
  sign: { width: 44, height: 44, resizeMode: 'contain' },
})
