import { deleteItemAsync, getItemAsync, setItemAsync } from 'expo-secure-store'

/** Secrets of this device: the session token and credentials carried across a restart. */
export const secureStorage = {
  getItem: (key: string): Promise<string | null> => getItemAsync(key),
  setItem: (key: string, value: string): Promise<void> => setItemAsync(key, value),
  removeItem: (key: string): Promise<void> => deleteItemAsync(key),
}
