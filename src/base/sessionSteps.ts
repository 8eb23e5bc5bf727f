import { slot } from './hook'

// What boot needs from the session layer, which is higher and provides the implementations.

/** Detects the device's jurisdiction before anything loads. May store a new one and restart the process. */
export const detectJurisdiction = slot(async (): Promise<void> => {})

/** Opens the hidden environment selector's login; the callback runs once a tester has passed it. */
export const openSelectorLogin = slot((_then: () => void): void => {})
