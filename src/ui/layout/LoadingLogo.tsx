import type { ComponentProps } from 'react'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedImage } from '@/ui/theme/themed'

/** The brand's logo on the pages that stand in for the app while it loads or can't be used. */
export const LoadingLogo = (props: Omit<ComponentProps<typeof ThemedImage>, 'style'>) => (
  <ThemedImage {...props} style={styles.logo} />
)

const styles = createStyle({
  logo: {
    alignSelf: 'center',
    width: '@loadingLogoWidth',
    height: '@loadingLogoHeight',
    marginBottom: '@loadingLogoMarginBottom',
    resizeMode: 'contain',
  },
})
