import { alertQueue } from './alertQueue'
import type { AlertButton } from './showAlert'

/** Browsers have no alert with custom buttons, so AlertHost renders it. */
export function showAlert(
  title: string,
  message: string,
  buttons?: readonly AlertButton[],
  cancelable: boolean = false,
): void {
  alertQueue.add({ title, message, buttons: buttons?.length ? buttons : [{ text: 'OK' }], cancelable })
}

/** Removes an alert that has become untrue. */
export const withdrawAlert = (message: string): void => alertQueue.withdraw(message)
