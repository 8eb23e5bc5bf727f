import { observer } from 'mobx-react-lite'
import { useLayoutEffect, useRef, useState } from 'react'
import type { HostInstance } from 'react-native'
import { keepOnTop } from '@/platform/input/topLayer'
import { Button } from '@/ui/controls/Button'
import { strayPressTimeLeft } from '@/ui/controls/isStrayPress'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedScrollView, ThemedText, ThemedView } from '@/ui/theme/themed'
import { alertQueue, type QueuedAlert } from './alertQueue'
import { ModalLayer } from './ModalLayer'

/** Renders alerts on platforms without native ones. Mounted once, by the app's root. */
export const AlertHost = observer(function AlertHost() {
  const alert = alertQueue.current
  return alert ? <NextAlert key={alertQueue.answered} alert={alert} /> : null
})

/**
 * After a press that closed its target, such as the last alert's button, waits until a double press is over. The second
 * half can't answer an unread alert, and the alert's buttons take every press from the moment they show.
 */
function NextAlert({ alert }: { alert: QueuedAlert }) {
  const [isDue, setIsDue] = useState(false)
  useLayoutEffect(() => {
    const pause = strayPressTimeLeft()
    // The pressed control is gone only after the commit, so the pause can't be known during the render.
    // oxlint-disable-next-line react/set-state-in-effect
    if (!pause) return setIsDue(true)
    const timer = setTimeout(() => setIsDue(true), pause)
    return () => clearTimeout(timer)
  }, [])
  return isDue ? <AlertModal alert={alert} /> : null
}

function AlertModal({ alert }: { alert: QueuedAlert }) {
  const { title, message, buttons } = alert
  const dialog = useRef<HostInstance>(null)
  useLayoutEffect(() => keepOnTop(dialog.current, alertQueue.dismiss), [])
  return (
    <ModalLayer backdrop="shade" animationType="none" accessibilityLabel={title} onRequestClose={alertQueue.dismiss}>
      <ThemedView style={styles.middle}>
        <ThemedView
          ref={dialog}
          role="alertdialog"
          aria-label={[title, message].filter(Boolean).join('. ')}
          style={styles.dialog}
        >
          {/* In a low window the text scrolls, so that every button stays in reach. index.html shows that it goes on. */}
          <ThemedScrollView style={styles.scroll}>
            <ThemedView style={styles.text}>
              {title ? (
                <ThemedText accessibilityRole="header" style={styles.title}>
                  {title}
                </ThemedText>
              ) : null}
              {message ? <ThemedText style={styles.message}>{message}</ThemedText> : null}
            </ThemedView>
          </ThemedScrollView>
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
    paddingHorizontal: 24,
    paddingVertical: 8,
    pointerEvents: 'box-none',
  },
  dialog: {
    width: '100%',
    maxWidth: 340,
    maxHeight: '100%',
    padding: 20,
    gap: 8,
    borderRadius: 6,
    borderWidth: 1,
    borderColor: '@dark4',
    backgroundColor: '@dark1',
  },
  scroll: { flexGrow: 0 },
  text: { gap: 8, paddingBottom: 12 },
  title: { fontSize: 16, lineHeight: 22, fontWeight: '700', textAlign: 'center', color: '@white' },
  message: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: '@light2' },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  stacked: { flexDirection: 'column', flexWrap: 'nowrap' },
  beside: { flexGrow: 1, flexBasis: 120 },
})
