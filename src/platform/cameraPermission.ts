import { PermissionsAndroid } from 'react-native'
import { device } from './device'
import { devWarn } from './devWarn'

/** Android's web view can use the camera only if the app may. A refusal is left to the page that wanted it. */
export async function requestCameraPermission(): Promise<void> {
  if (!device.isAndroid) return
  const camera = 'android.permission.CAMERA'
  try {
    if (!(await PermissionsAndroid.check(camera))) await PermissionsAndroid.request(camera)
  } catch (error) {
    devWarn('The camera permission was not requested', error)
  }
}
