import { Hook } from './hook'

/** The boot loads its data. What joins here loads beside it; a step that fails leaves its own data empty. */
export const onBootLoad = new Hook('boot load')

/** The boot has run to its end and the app shows. Nobody waits for these steps. */
export const onBooted = new Hook('booted')

/** An account is logged in, after its record was stored. Also at a session restored at start. */
export const onLogin = new Hook('login')

/** The account is gone. Whoever holds anything of the customer forgets it here. */
export const onLogout = new Hook('logout')

/** The app is back in the foreground. */
export const onForeground = new Hook('foreground')

/** The app's frame is mounted: after the boot, and again after each spell of maintenance or without a network. */
export const onFrameMounted = new Hook('frame mounted')
