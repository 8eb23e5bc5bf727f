import { Hook } from './hook'

/** An account is logged in, after its record was stored. Also at a session restored at start. */
export const onLogin = new Hook('login')

/** The account is gone. Whoever holds anything of the customer forgets it here. */
export const onLogout = new Hook('logout')

/** The app is back in the foreground. */
export const onForeground = new Hook('foreground')
