import { observer } from 'mobx-react-lite'
import type { ImageSourcePropType } from 'react-native'
import { Globals } from '@/base/Globals'
import { imageSourceOf } from '@/ui/theme/imageSourceOf'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedImage, ThemedView } from '@/ui/theme/themed'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'
import { FooterOutsideLinks, secureUrl } from './footerOutsideLinks'

interface FooterLogoProps {
  /** A theme token, a URL or an image of the app. Nothing is rendered without one. */
  image: ImageSourcePropType | string | undefined
  /** Makes the logo a link. */
  url?: string | undefined
  label?: string
  style: ThemedStyleProp
}

export function FooterLogo({ image, url, label = url, style }: FooterLogoProps) {
  if (!image) return null
  const logo = <ThemedImage source={imageSourceOf(image)} style={styles.image} />
  if (!url) return <ThemedView style={style}>{logo}</ThemedView>
  return (
    <ThemedButton accessibilityRole="link" accessibilityLabel={label} style={style} to={secureUrl(url)}>
      {logo}
    </ThemedButton>
  )
}

const authorities = { gambling: 'regulator', ibas: 'disputes', gambleAware: 'help', gamstop: 'selfExclusion' } as const

/** The logo of a regulator or a help organisation, if the brand has it. */
export const AuthorityLogo = observer(function AuthorityLogo({ name }: { name: keyof typeof authorities }) {
  return (
    <FooterLogo
      image={Globals.Features(`footer.images.${name}`)}
      url={FooterOutsideLinks[authorities[name]]}
      label={Globals.translate(`footer.logo.${authorities[name]}`)}
      style={styles.authority}
    />
  )
})

const styles = createStyle({
  image: { width: '100%', height: '100%', resizeMode: 'contain' },
  authority: { width: '25%', height: 50 },
})
