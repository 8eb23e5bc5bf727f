import { observer } from 'mobx-react-lite'
import { Button } from '@/ui/controls/Button'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { alertQueue, type QueuedAlert } from './alertQueue'
import { ModalLayer } from './ModalLayer'

/** Renders alerts on platforms without native ones. Mounted once, by the app's root. */
export const AlertHost = observer(function AlertHost() {
  const alert = alertQueue.current
  // A new modal for each alert, so that it stacks above anything opened since.
  return alert ? <AlertModal key={alertQueue.answered} alert={alert} /> : null
})

function AlertModal({ alert }: { alert: QueuedAlert }) {
  const { title, message, buttons } = alert
  return (
    <ModalLayer backdrop="shade" animationType="none" accessibilityLabel={title} onRequestClose={alertQueue.dismiss}>
      <ThemedView style={styles.middle}>
        <ThemedView role="alertdialog" aria-label={`${title}. ${message}`} style={styles.dialog}>
          {title ? (
            <ThemedText accessibilityRole="header" style={styles.title}>
              {title}
            </ThemedText>
          ) : null}
          {message ? <ThemedText style={styles.message}>{message}</ThemedText> : null}
          <ThemedView style={[styles.buttons, buttons.length > 2 && styles.stacked]}>
            {buttons.map((button, index) => (
              <Button
                key={index}
                label={button.text}
                kind={index === buttons.length - 1 ? 'main' : 'quiet'}
                onPress={() => alertQueue.answer(button)}
                style={buttons.length > 2 ? undefined : styles.beside}
              />
            ))}
          </ThemedView>
        </ThemedView>
      </ThemedView>
    </ModalLayer>
  )
}

const styles = createStyle({
  middle: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 24,
    pointerEvents: 'box-none',
  },
  dialog: {
    width: '100%',
    maxWidth: 340,
    padding: 20,
    gap: 8,
    borderRadius: 6,
    borderWidth: 1,
    borderColor: '@dark4',
    backgroundColor: '@dark1',
  },
  title: { fontSize: 16, lineHeight: 22, fontWeight: '700', textAlign: 'center', color: '@white' },
  message: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: '@light2' },
  buttons: { marginTop: 12, flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  stacked: { flexDirection: 'column', flexWrap: 'nowrap' },
  beside: { flexGrow: 1, flexBasis: 120 },
})
