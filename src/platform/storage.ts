import AsyncStorage from '@react-native-async-storage/async-storage'

/** Small persistent strings, readable by anyone with the device. Secrets go to secureStorage. */
export const storage = {
  getItem: (key: string): Promise<string | null> => AsyncStorage.getItem(key),
  setItem: (key: string, value: string): Promise<void> => AsyncStorage.setItem(key, value),
  removeItem: (key: string): Promise<void> => AsyncStorage.removeItem(key),
}
