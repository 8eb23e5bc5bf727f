import { deleteItemAsync, getItemAsync, setItemAsync, WHEN_UNLOCKED_THIS_DEVICE_ONLY } from 'expo-secure-store'

const key = 'credentials'

/**
 * One text that only the device's owner gets out: the system asks for a face or a finger first. It never leaves this
 * device, and the system destroys it when another face or finger is enrolled.
 */
export const keychain = {
  /** Nothing when there is no entry. Rejects when the owner cancels or is not recognised. */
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
