import { Alert } from 'react-native'
import { device } from '@/platform/device'

export interface AlertButton {
  text: string
  onPress?: () => void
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
  const shown = device.isAndroid ? buttons?.slice(0, androidButtons) : buttons?.slice()
  Alert.alert(title, message, shown, { cancelable })
}
