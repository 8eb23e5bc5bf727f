import { Vibration } from 'react-native'

export const vibrateSuccess = (): void => Vibration.vibrate(250)

/** Two long pulses. Android reads the first entry as a delay, hence the 0. */
export const vibrateError = (): void => Vibration.vibrate([0, 500, 500, 500])
