import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { Link } from '@/ui/controls/Link'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'

/** The helpline that some jurisdictions require on the registration and limit screens. */
export const ConnexMessage = observer(function ConnexMessage() {
  const text = Globals.translate('register.connex_ontario')
  const label = Globals.Features('registration.existingUserText.displayedLink')
  const url = Globals.Features('registration.existingUserText.link') ?? ''
  return (
    <ThemedView style={styles.block}>
      {text ? <ThemedText style={styles.text}>{text}</ThemedText> : null}
      {label ? (
        <Link to={url} style={styles.link}>
          {label}
        </Link>
      ) : null}
    </ThemedView>
  )
})

const styles = createStyle({
  block: { padding: 16, gap: 8, alignItems: 'center' },
  text: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: '@light2' },
  link: { color: '@connexMessageLink' },
})
