// Doubles of packages with native code. Each factory reruns for every start of the app. What outlasts it is in `memory`.

import type { SecureStoreOptions } from 'expo-secure-store'

jest.mock('react-native/Libraries/Modal/Modal', () => jest.requireActual('./NativeModal'))

jest.mock('@react-native-async-storage/async-storage', () => {
  const double = jest.requireActual('@react-native-async-storage/async-storage/jest/async-storage-mock')
  const { memory } = jest.requireActual('./memory')
  const { getItem } = double
  return Object.assign(double, {
    __INTERNAL_MOCK_STORAGE__: memory().storage,
    getItem: (key: string) =>
      memory().isStorageLocked ? Promise.reject(new Error('The storage is locked')) : getItem(key),
  })
})

jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual('react-native-safe-area-context/jest/mock').default,
)

jest.mock('@react-native-community/netinfo', () => jest.requireActual('./system').netInfo)

jest.mock('expo-secure-store', () => {
  const { memory } = jest.requireActual('./memory')
  const items: Map<string, string> = memory().secrets
  const nameOf = (key: string, options?: SecureStoreOptions) => `${options?.keychainService}/${key}`
  return {
    getItemAsync: async (key: string, options?: SecureStoreOptions) => items.get(nameOf(key, options)) ?? null,
    setItemAsync: async (key: string, value: string, options?: SecureStoreOptions) =>
      void items.set(nameOf(key, options), value),
    deleteItemAsync: async (key: string, options?: SecureStoreOptions) => void items.delete(nameOf(key, options)),
    canUseBiometricAuthentication: () => memory().hasBiometry,
  }
})

jest.mock('expo-local-authentication', () => ({
  AuthenticationType: { FINGERPRINT: 1, FACIAL_RECOGNITION: 2, IRIS: 3 },
  supportedAuthenticationTypesAsync: async () => [2],
}))

jest.mock('expo-location', () => {
  const position = async () => ({ coords: { latitude: 40.22, longitude: -74.76 } })
  return {
    Accuracy: {},
    requestForegroundPermissionsAsync: async () => ({ granted: true }),
    getCurrentPositionAsync: position,
    getLastKnownPositionAsync: position,
    reverseGeocodeAsync: async () => [{ country: 'United States' }],
  }
})

jest.mock('react-native-webview', () => jest.requireActual('./NativeWebView'))
jest.mock('expo-document-picker', () => jest.requireActual('./files').documentPicker)
jest.mock('expo-file-system', () => jest.requireActual('./files').fileSystem)
jest.mock('expo-sharing', () => jest.requireActual('./files').sharing)
jest.mock('expo-notifications', () => jest.requireActual('./notifications').notificationPackage)

jest.mock('expo-tracking-transparency', () => ({
  requestTrackingPermissionsAsync: async () => ({ granted: false }),
  getAdvertisingIdAsync: async () => null,
}))

jest.mock('expo-crypto', () => {
  const crypto = jest.requireActual('node:crypto')
  return {
    randomUUID: crypto.randomUUID,
    getRandomBytes: (count: number) => new Uint8Array(crypto.randomBytes(count)),
    getRandomValues: crypto.randomFillSync,
  }
})

// The preset has installed Expo's globals. Installed again, its `fetch` would replace the one that reaches the sandbox.
jest.mock('expo/src/winter', () => ({}))
