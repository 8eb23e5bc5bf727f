import { Hook, lateSlot, slot } from '@/base/hook'

// The ways from the session to those who stand above it, beside the moments of every room (onLogin, onLogout).

export type LogoutReason = 'customer' | 'inactivity' | 'sessionLimit' | 'suspended'

/** Logs out with everything that belongs to it. Filled by the login store, for the stores below it. */
export const endSession = slot((_reason: LogoutReason): void => {})

/** The account's registration status was read anew. */
export const onRegistrationStatus = new Hook('registration status')

/** The steps that check who the customer is. */
export const openIdentityCheck = lateSlot((): void => {})

/** Lets the customer pick the state that they are in. */
export const openLocationPicker = slot((): void => {})

/** Whether the customer hides their social profile. Nothing where there is no social betting. */
export const readPrivacy = slot(async (): Promise<boolean | undefined> => undefined)
export const savePrivacy = slot(async (_isPrivate: boolean): Promise<void> => {})
