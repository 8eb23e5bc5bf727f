import { observer } from 'mobx-react-lite'
import { errorBackground, Notice } from '@/betslip/classic/Notice'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedTriangle, ThemedView } from '@/ui/theme/themed'
import { betslipErrorStore } from './betslipErrorStore'

/** Why the bet with this id was rejected, pointing up at its row. A press hides the warnings of all rows. */
export const BetRejectionError = observer(function BetRejectionError({ id }: { id: string }) {
  const message = betslipErrorStore.getErrorMessageById(id)
  if (!message) return null
  return (
    <ThemedView>
      <ThemedTriangle size={12} color={errorBackground} style={styles.pointer} />
      <ThemedButton
        accessibilityLabel={message}
        hitSlop={{ top: 3, bottom: 3 }}
        onPress={betslipErrorStore.removeError}
      >
        <Notice kind="error">{message}</Notice>
      </ThemedButton>
    </ThemedView>
  )
})

const styles = createStyle({ pointer: { position: 'absolute', top: -9, alignSelf: 'center' } })
