/*
 * Stacks a few CMS links, the licence statement and a row of authority logos, without the full
 * footer's sections. The links come from a feature setting, and their texts are translation keys.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import { AuthorityLogo } from './FooterLogo'
import { AdditionalText, FooterLink } from './footerParts'
import { footerStyles } from './footerStyles'

/** A compact footer for endless feeds, whose end a customer never reaches. */
export const MiniFooter = observer(function MiniFooter() {
  return (
    <ThemedView>
      <ThemedView style={styles.links}>
        {Globals.Features('footer.links.miniMainLinks')?.map(({ text, route }) => {
          // One translation serves two uses: upper case on the button, unchanged as the title of
          // the page that opens.
          const title = Globals.translate(text)
          const open = () => Globals.navigate('CMS', { route, title })
          return <FooterLink key={text} label={title.toUpperCase()} darkContent style={styles.link} onPress={open} />
        })}
      </ThemedView>
      <AdditionalText />
      <ThemedView style={footerStyles.row}>
        {(['gambling', 'ibas', 'gambleAware', 'gamstop'] as const).map((name) => (
          <AuthorityLogo key={name} name={name} />
        ))}
      </ThemedView>
    </ThemedView>
  )
})

/**
 * Links take half the width each, so a third one wraps to a second line.
 */
const styles = createStyle({ links: { flexDirection: 'row', flexWrap: 'wrap' }, link: { width: '50%' } })
