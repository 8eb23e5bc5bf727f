import { observer } from 'mobx-react-lite'
import { useState, type ReactNode } from 'react'
import { Globals } from '@/base/Globals'
import { routeSection } from '@/base/routeSection'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'
import { FooterLink, LanguageSelector, ResponsibleGamingMessageView, SocialIcons } from './footerParts'
import type { FooterLinkItem, FooterPM, FooterProps } from './FooterPM'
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
            <Links
              links={links}
              isV1={isV1}
              darkContent={darkContent}
              rowStyle={isSplit && styles.split}
              linkStyle={heading ? styles.groupedLink : isSplit && styles.splitLink}
              onPress={pm.openLinkView}
            />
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

interface LinksProps {
  links: readonly FooterLinkItem[]
  isV1: boolean
  darkContent: boolean | undefined
  rowStyle: ThemedStyleProp
  linkStyle: ThemedStyleProp
  onPress: (link: FooterLinkItem) => void
}

function Links({ links, isV1, darkContent, rowStyle, linkStyle, onPress }: LinksProps) {
  const [tops, setTops] = useState<ReadonlyMap<number, number>>(new Map())
  /** A dot at the end of a line would separate nothing. */
  const endsLine = (index: number) => !tops.has(index) || tops.get(index) !== tops.get(index + 1)
  return (
    <ThemedView style={[footerStyles.row, rowStyle]}>
      {links.map((link, index) => (
        <FooterLink
          key={index}
          label={isV1 ? link.label.toUpperCase() : link.label}
          darkContent={darkContent}
          hasDot={isV1 && link.dotBetweenLink && !endsLine(index)}
          style={linkStyle}
          to={link.to}
          onPress={() => onPress(link)}
          onLayout={({ nativeEvent: { layout } }) => setTops((before) => new Map(before).set(index, layout.y))}
        />
      ))}
    </ThemedView>
  )
}

const styles = createStyle({
  logo: { width: 250, height: 100, resizeMode: 'contain' },
  block: { paddingTop: 12, paddingHorizontal: 8, backgroundColor: '@footerBackground' },
  border: { borderTopWidth: 1, borderTopColor: '@footerTopBorder' },
  casino: { backgroundColor: '@footerCasinoBackground' },
  split: { justifyContent: 'flex-start' },
  splitLink: { width: '50%' },
  groupedLink: { width: '@footerGroupWidth', paddingLeft: 0, justifyContent: 'center' },
  rights: { marginVertical: 8 },
})
