/*
 * Wraps one of two footer layouts, picked by the `footer.v2` feature, in a themed background.
 */
import { Globals } from '@/base/Globals'
import { presenter } from '@/ui/binding/presenter'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import { FooterPM } from './FooterPM'
import { FooterV1 } from './FooterV1'
import { FooterV2 } from './FooterV2'

export const FooterView = presenter(FooterPM, function FooterView(props) {
  // Returns before the wrapper is drawn, whose top margin of 24 would otherwise remain as an empty
  // strip.
  if (props.pm.disabled) return null
  const Layout = Globals.Features('footer.v2') ? FooterV2 : FooterV1
  return (
    <ThemedView style={styles.footer}>
      <Layout {...props} />
    </ThemedView>
  )
})

const styles = createStyle({ footer: { marginTop: 24, backgroundColor: '@footerBackground' } })
