import { deleteItemAsync, getItemAsync, setItemAsync, WHEN_UNLOCKED_THIS_DEVICE_ONLY } from 'expo-secure-store'

/** By default iOS would carry an entry to another device in a backup. */
const thisDeviceOnly = { keychainAccessible: WHEN_UNLOCKED_THIS_DEVICE_ONLY }

/** The device's secrets: the session token, and credentials kept across a restart. */
export const secureStorage = {
  getItem: (key: string): Promise<string | null> => getItemAsync(key),
  setItem: (key: string, value: string): Promise<void> => setItemAsync(key, value, thisDeviceOnly),
  removeItem: (key: string): Promise<void> => deleteItemAsync(key),
  /** Puts `next` in place of `known`, and null removes it. False, and nothing happens, when it is no longer there. */
  async replaceItem(key: string, known: string | null, next: string | null): Promise<boolean> {
    if ((await getItemAsync(key)) !== known) return false
    await (next === null ? deleteItemAsync(key) : setItemAsync(key, next, thisDeviceOnly))
    return true
  },
}
