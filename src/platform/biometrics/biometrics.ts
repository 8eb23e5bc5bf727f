/*
 * Names the kind of biometry that the app can use, or gives undefined. The check of the secure
 * store comes first, and only then are the device's types translated through a table that is built
 * once for the platform.
 */
import { AuthenticationType, supportedAuthenticationTypesAsync } from 'expo-local-authentication'
import { canUseBiometricAuthentication } from 'expo-secure-store'
import { device } from '@/platform/device'

export type Biometry = 'FaceID' | 'TouchID' | 'Face' | 'Fingerprint' | 'Iris'

const { FACIAL_RECOGNITION, FINGERPRINT, IRIS } = AuthenticationType

const names = new Map<AuthenticationType, Biometry>([
  [FACIAL_RECOGNITION, device.isIos ? 'FaceID' : 'Face'],
  [FINGERPRINT, device.isIos ? 'TouchID' : 'Fingerprint'],
  [IRIS, 'Iris'],
])

/** The enrolled biometry type, if it can protect a keychain entry; undefined when none is enrolled. */
export async function enrolledBiometry(): Promise<Biometry | undefined> {
  if (!canUseBiometricAuthentication()) return undefined
  const types = await supportedAuthenticationTypesAsync()
  // Types without a name become undefined and are passed over; of several named ones, the first in
  // the device's order wins.
  return types.map((type) => names.get(type)).find(Boolean)
}
