import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { accountStore } from '@/session/account/accountStore'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText } from '@/ui/theme/themed'
import { SessionTimerPM } from './SessionTimerPM'

/** Shared, so that every timer shows the same value. */
const clock = new SessionTimerPM()

/** `casino`: styled for a game's light background. */
export const SessionTimer = observer(function SessionTimer({ casino }: { casino?: boolean }) {
  if (!accountStore.account) return null
  return (
    <ThemedText numberOfLines={1} style={[styles.text, casino && styles.casino]}>
      {Globals.translate('sessionTime.session')}: {clock.formatedSeconds}
    </ThemedText>
  )
})

const styles = createStyle({
  text: { fontSize: 10, lineHeight: 14, color: '@headerSessionDuration' },
  casino: { textAlign: 'center', color: 'black' },
})
