import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { Globals } from '@/base/Globals'
import { routeSection } from '@/base/routeSection'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'
import { FooterLink, LanguageSelector, ResponsibleGamingMessageView, SocialIcons } from './footerParts'
import type { FooterPM, FooterProps } from './FooterPM'
import { footerStyles } from './footerStyles'

export interface FooterLayoutProps extends FooterProps {
  pm: FooterPM
}

interface FooterSectionsProps extends FooterLayoutProps {
  layout: 'v1' | 'v2'
  /** Ends the block of sections. */
  children?: ReactNode
}

/** What both layouts begin with: logo, languages, links, social icons, the helpline and the copyright. */
export const FooterSections = observer(function FooterSections(props: FooterSectionsProps) {
  const { pm, layout, darkContent, isRegisterView, children } = props
  const isV1 = layout === 'v1'
  const isSplit = Globals.Features('footer.splitLinks')
  return (
    <>
      {Globals.Features('footer.logo') && (
        <ThemedImage
          source={Globals.Features('header.differentHeaderLogo') ? '@logoHeader' : '@logo'}
          style={styles.logo}
        />
      )}
      {Globals.Features('locale.showLangSelector') && <LanguageSelector />}
      <ThemedView style={[styles.block, !isRegisterView && styles.border, routeSection.isCasino && styles.casino]}>
        {pm.linkBlocks(!isV1).map(({ heading, links }, block) => (
          <ThemedView key={block}>
            {heading ? <ThemedText style={footerStyles.heading}>{heading}</ThemedText> : null}
            <ThemedView style={[footerStyles.row, isSplit && styles.split]}>
              {links.map((link, index) => (
                <FooterLink
                  key={index}
                  label={isV1 ? link.label.toUpperCase() : link.label}
                  darkContent={darkContent}
                  hasDot={isV1 && link.dotBetweenLink}
                  style={heading ? styles.groupedLink : isSplit ? styles.splitLink : !isV1 && styles.spacedLink}
                  to={link.to}
                  onPress={() => pm.openLinkView(link)}
                />
              ))}
            </ThemedView>
          </ThemedView>
        ))}
        <SocialIcons />
        {pm.showsResponsibleGaming && <ResponsibleGamingMessageView />}
        <ThemedText style={[footerStyles.text, styles.rights]}>{pm.rights}</ThemedText>
        {children}
      </ThemedView>
    </>
  )
})

const styles = createStyle({
  logo: { width: 250, height: 100, resizeMode: 'contain' },
  block: { paddingTop: 12, paddingHorizontal: 8, backgroundColor: '@footerBackground' },
  border: { borderTopWidth: 1, borderTopColor: '@footerTopBorder' },
  casino: { backgroundColor: '@footerCasinoBackground' },
  split: { justifyContent: 'flex-start' },
  splitLink: { width: '50%' },
  spacedLink: { paddingRight: 10 },
  groupedLink: { width: '@footerGroupWidth', paddingLeft: 0, justifyContent: 'center' },
  rights: { marginVertical: 8 },
})
