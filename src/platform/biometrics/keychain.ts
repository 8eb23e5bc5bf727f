import { deleteItemAsync, getItemAsync, setItemAsync, WHEN_UNLOCKED_THIS_DEVICE_ONLY } from 'expo-secure-store'

const key = 'credentials'

/**
 * One secret protected by biometry. It never leaves the device, and the system deletes it when another face or finger
 * is enrolled.
 */
export const keychain = {
  /** Resolves empty when there is no entry. Rejects when the user cancels or is not recognised. */
  read: (service: string, prompt: string): Promise<string | null> => getItemAsync(key, guarded(service, prompt)),
  write: (service: string, prompt: string, text: string): Promise<void> =>
    setItemAsync(key, text, guarded(service, prompt)),
  clear: (service: string): Promise<void> => deleteItemAsync(key, { keychainService: service }),
}

const guarded = (keychainService: string, authenticationPrompt: string) => ({
  keychainService,
  authenticationPrompt,
  requireAuthentication: true,
  keychainAccessible: WHEN_UNLOCKED_THIS_DEVICE_ONLY,
})
