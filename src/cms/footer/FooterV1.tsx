/*
 * Draws the shared sections first, then a fixed run of optional blocks that feature settings and
 * one prop switch on. The caller's props pass to the sections unchanged. The network list is
 * filtered when the module loads, so a feature can later hide the whole row but not change which
 * buttons are in it.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import { AuthorityLogo, FooterLogo } from './FooterLogo'
import { FooterOutsideLinks } from './footerOutsideLinks'
import { AdditionalText, ResponsibleGamingMessageView } from './footerParts'
import { FooterSections, type FooterLayoutProps } from './FooterSections'
import { footerStyles } from './footerStyles'

/** Without the ones that this build has no URL for: their buttons would lead nowhere. */
const networks = (
  [
    ['instagram', '@insta'],
    ['facebook', '@facebook'],
    ['twitter', '@twitter'],
  ] as const
).filter(([name]) => FooterOutsideLinks[name])

/**
 * The network buttons share `footer.additionalText` with the licence statement, so an empty text
 * removes both. `AdditionalText` then drops `after` as well, which means `footer.additionalText2`
 * shows nothing by itself. `noLogos` hides the banner here and leaves the badge row alone.
 */
export const FooterV1 = observer(function FooterV1(props: FooterLayoutProps) {
  return (
    <>
      <FooterSections {...props} layout="v1" />
      {Globals.Features('responsibleGaming.footer') && <ResponsibleGamingMessageView />}
      <AdditionalText after={Globals.Features('footer.additionalText2')} />
      {Globals.Features('footer.additionalText') ? (
        <ThemedView style={footerStyles.row}>
          {networks.map(([name, image]) => (
            <FooterLogo
              key={name}
              image={image}
              url={FooterOutsideLinks[name]}
              label={Globals.translate(`footer.${name}`)}
              style={styles.network}
            />
          ))}
        </ThemedView>
      ) : null}
      {Globals.Features('footer.images') ? (
        <ThemedView style={[footerStyles.row, footerStyles.logos]}>
          <FooterLogo image={Globals.Features('footer.images.adult')} style={styles.badge} />
          <FooterLogo image={Globals.Features('footer.images.gamecare')} style={styles.badge} />
          <AuthorityLogo name="gambling" />
          <FooterLogo image={Globals.Features('footer.images.redline')} style={styles.wideBadge} />
          <AuthorityLogo name="ibas" />
          <AuthorityLogo name="gambleAware" />
          <AuthorityLogo name="gamstop" />
        </ThemedView>
      ) : null}
      {!props.noLogos && <FooterLogo image={Globals.Features('images.footer')} style={styles.banner} />}
    </>
  )
})

/**
 * Padding counts towards the size: 44 less 12 on both sides leaves 20 for the network picture,
 * while the button stays 44 wide.
 */
const styles = createStyle({
  network: { width: 44, height: 44, padding: 12 },
  badge: { width: 40, height: 40 },
  wideBadge: { width: 75, height: 40 },
  banner: { height: 100 },
})
