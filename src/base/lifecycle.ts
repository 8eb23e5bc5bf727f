import { Hook, ReplayHook } from './hook'

// Features listen to these in their `start.ts`. A ReplayHook also reaches a feature that starts after the event.

/** The boot loads its data and waits for these listeners. One that fails leaves its own data empty. */
export const onBootLoad = new ReplayHook('boot load')

/** The boot has finished and the app is visible. These listeners are not awaited. */
export const onBooted = new ReplayHook('booted')

/** The app's frame is mounted: after the boot, and again once a missing location is known. */
export const onFrameMounted = new ReplayHook('frame mounted')

/**
 * An account is logged in, and `session` holds it. `restored` is false when the customer has just entered their
 * credentials, and true when the server has confirmed a stored session.
 */
export const onLogin = new ReplayHook<[login: { restored: boolean }]>('login')

/** The account is gone. Every store that holds customer data clears it here. */
export const onLogout = new Hook('logout')

/** The app is back in the foreground. */
export const onForeground = new Hook('foreground')

/** It is back after more than ten seconds: what the page shows may be out of date. Runs after `onForeground`. */
export const onLongAbsence = new Hook('long absence')

/** A link or an entered URL is about to open its target, which open modals would cover. See `useCloseOnLink`. */
export const onLink = new Hook('link')

/** For the button of an alert, which can show over an open slip or modal: they would cover the page that it opens. */
export const opensPage = (open: () => void) => (): void => {
  void onLink.run()
  open()
}

export function announceLogout(): void {
  onLogin.reset()
  void onLogout.run()
}
