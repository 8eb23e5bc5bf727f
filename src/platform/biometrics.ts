import { AuthenticationType, supportedAuthenticationTypesAsync } from 'expo-local-authentication'
import { canUseBiometricAuthentication } from 'expo-secure-store'
import { device } from './device'

export type Biometry = 'FaceID' | 'TouchID' | 'Face' | 'Fingerprint' | 'Iris'

const { FACIAL_RECOGNITION, FINGERPRINT, IRIS } = AuthenticationType

const names = new Map<AuthenticationType, Biometry>([
  [FACIAL_RECOGNITION, device.isIos ? 'FaceID' : 'Face'],
  [FINGERPRINT, device.isIos ? 'TouchID' : 'Fingerprint'],
  [IRIS, 'Iris'],
])

/** By what the device knows its owner, if that can guard a keychain entry. Nothing while nobody is enrolled. */
export async function enrolledBiometry(): Promise<Biometry | undefined> {
  if (!canUseBiometricAuthentication()) return undefined
  const types = await supportedAuthenticationTypesAsync()
  return types.map((type) => names.get(type)).find(Boolean)
}
