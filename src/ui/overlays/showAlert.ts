import { action, observable, when } from 'mobx'
import { Alert } from 'react-native'
import { appStore, AppStateTypes } from '@/base/appStore'
import { device } from '@/platform/device'
import type { QueuedAlert } from './alertQueue'
import { askedOf } from './askedOf'

export interface AlertButton {
  text: string
  onPress?: () => void
  /** For an alert about the app, not about the account: it stays after a logout. */
  outlastsSession?: true
}

/** Android's alert supports three buttons. */
const androidButtons = 3

/** Shows an alert above everything else and returns at once; the chosen button's handler runs later. */
export function showAlert(
  title: string,
  message: string,
  buttons?: readonly AlertButton[],
  cancelable: boolean = false,
): void {
  const holds = askedOf(buttons ?? [])
  if (!device.isAndroid) {
    const bound = buttons?.map(({ text, onPress }) => ({ text, onPress: () => void (holds() && onPress?.()) }))
    return Alert.alert(title, message, bound, { cancelable })
  }
  const shown = buttons?.length ? buttons : [{ text: 'OK' }]
  addOnAndroid({ title, message, buttons: shown, cancelable, holds })
}

/**
 * Resolves once the alerts so far are on the screen, or have been, with the customer in front of it. What they tell can
 * count as told from then on. Check `session.mark()` afterwards: a logout withdraws the ones that wait.
 */
export const alertsSeen = (): Promise<void> =>
  when(() => appStore.appState !== AppStateTypes.background && androidAlerts.length < 2)

/**
 * Removes the alert with these buttons, which has become untrue. A shown one can't be closed: on Android the next alert
 * takes its place, and on iOS it covers it.
 */
export const withdrawAlert = action((buttons: readonly AlertButton[]): void => {
  const index = androidAlerts.findIndex((alert) => alert.buttons === buttons)
  if (index < 0) return
  androidAlerts.splice(index, 1)
  if (index === 0) showFirst()
})

/** Android drops an alert, with its handlers, when another opens. The first of these shows and the others wait. */
const androidAlerts = observable.array<QueuedAlert>([], { deep: false })

const addOnAndroid = action((alert: QueuedAlert): void => {
  androidAlerts.push(alert)
  // One of an ended session gives way.
  if (androidAlerts.length === 1 || !androidAlerts[0]!.holds()) showFirst()
})

const showFirst = action((): void => {
  while (androidAlerts[0]?.holds() === false) androidAlerts.shift()
  const [alert] = androidAlerts
  if (!alert) return
  const end = (handler?: () => void) => () => {
    // Otherwise it was withdrawn.
    if (androidAlerts[0] === alert) withdrawAlert(alert.buttons)
    if (alert.holds()) handler?.()
  }
  const buttons = alert.buttons.slice(0, androidButtons).map(({ text, onPress }) => ({ text, onPress: end(onPress) }))
  Alert.alert(alert.title, alert.message, buttons, { cancelable: alert.cancelable, onDismiss: end() })
})
