import { LOCAL_STORAGE_KEYS } from '@/config/storageKeys'
import { secureStorage } from '@/platform/secureStorage'
import { slot } from './hook'

// What the boot needs of the session room, which stands above this one and fills these in.

/** Finds the device's jurisdiction before anything is loaded. May store another one and restart the process. */
export const detectJurisdiction = slot(async (): Promise<void> => {})

/** Forgets the account, its stored token and the remembered user name, and announces the logout. */
export const forgetCustomer = slot((): Promise<void> => secureStorage.removeItem(LOCAL_STORAGE_KEYS.SESSION_TOKEN))

/** Opens the login of the hidden environment selector; the continuation runs once a tester has passed it. */
export const openSelectorLogin = slot((_then: () => void): void => {})
