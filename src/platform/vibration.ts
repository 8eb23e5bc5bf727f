import { Vibration } from 'react-native'

export const vibrateSuccess = (): void => Vibration.vibrate(250)

/** Two long ones. Begins with a pause of nothing, as Android reads the list. */
export const vibrateError = (): void => Vibration.vibrate([0, 500, 500, 500])
