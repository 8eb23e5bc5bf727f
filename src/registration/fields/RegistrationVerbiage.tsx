/*
 * Shows a short line of text with a title that folds a longer text in and out, when the
 * registration.verbiage feature is on. Whether it is open lives in the component alone, so it
 * starts closed on each mount.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Globals } from '@/base/Globals'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'

/** Why the details are needed, for brands that explain it. */
export const RegistrationVerbiage = observer(function RegistrationVerbiage() {
  const [isExpanded, setIsExpanded] = useState(false)
  // This return must stay below useState: React needs the same hooks in the same order on each
  // render, even if the feature changes in between.
  if (!Globals.Features('registration.verbiage')) return null
  return (
    <ThemedView style={styles.block}>
      <ThemedText style={styles.small}>{Globals.translate('register.terms.para7')}</ThemedText>
      <ThemedButton aria-expanded={isExpanded} onPress={() => setIsExpanded(!isExpanded)} style={styles.title}>
        <ThemedText>{Globals.translate('register.terms.title')}</ThemedText>
        <ThemedEntypoIcon name={isExpanded ? 'chevron-down' : 'chevron-right'} size={20} style={styles.arrow} />
      </ThemedButton>
      {isExpanded && <ThemedText style={styles.small}>{Globals.translate('register.terms.content')}</ThemedText>}
    </ThemedView>
  )
})

const styles = createStyle({
  block: { marginBottom: 16 },
  small: { fontSize: 12, lineHeight: 16, color: '@light2' },
  title: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 4 },
  arrow: { color: '@light2' },
})
