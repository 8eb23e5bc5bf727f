import { alertQueue } from './alertQueue'
import { askedOf } from './askedOf'
import type { AlertButton } from './showAlert'

/** Browsers have no alert with custom buttons, so AlertHost renders it. */
export function showAlert(
  title: string,
  message: string,
  buttons?: readonly AlertButton[],
  cancelable: boolean = false,
): void {
  const shown = buttons?.length ? buttons : [{ text: 'OK' }]
  alertQueue.add({ title, message, buttons: shown, cancelable, holds: askedOf(shown) })
}

/** Removes the alert with these buttons, which has become untrue. */
export const withdrawAlert = (buttons: readonly AlertButton[]): void => alertQueue.withdraw(buttons)
