import { deleteItemAsync, getItemAsync, setItemAsync } from 'expo-secure-store'

/** The device's secrets: the session token, and credentials kept across a restart. */
export const secureStorage = {
  getItem: (key: string): Promise<string | null> => getItemAsync(key),
  setItem: (key: string, value: string): Promise<void> => setItemAsync(key, value),
  removeItem: (key: string): Promise<void> => deleteItemAsync(key),
}
