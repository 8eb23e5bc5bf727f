import { deleteItemAsync, getItemAsync, setItemAsync, WHEN_UNLOCKED_THIS_DEVICE_ONLY } from 'expo-secure-store'

/** By default iOS would carry an entry to another device in a backup. */
const thisDeviceOnly = { keychainAccessible: WHEN_UNLOCKED_THIS_DEVICE_ONLY }

/** The device's secrets: the session token, and credentials kept across a restart. */
export const secureStorage = {
  getItem: (key: string): Promise<string | null> => getItemAsync(key),
  setItem: (key: string, value: string): Promise<void> => setItemAsync(key, value, thisDeviceOnly),
  removeItem: (key: string): Promise<void> => deleteItemAsync(key),
}
