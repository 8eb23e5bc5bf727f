import { when } from 'mobx'
import { appStore, AppStateTypes } from '@/base/appStore'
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

/**
 * Resolves once the alerts so far are on the screen, or have been, with the customer in front of it. What they tell can
 * count as told from then on. Check `session.mark()` afterwards: a logout withdraws the ones that wait.
 */
export const alertsSeen = (): Promise<void> =>
  when(() => appStore.appState !== AppStateTypes.background && !alertQueue.hasHidden)

/** Removes the alert with these buttons, which has become untrue. */
export const withdrawAlert = (buttons: readonly AlertButton[]): void => alertQueue.withdraw(buttons)
