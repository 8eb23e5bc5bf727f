import { lateSlot, slot } from '@/base/hook'

// The session's hooks for higher layers, besides the global lifecycle events (onLogin, onLogout).

/**
 * Loads what applies to the bets of the slip that lies beneath the login. The result shows it there, once the customer
 * is logged in: any later it would move the slip's rows under their finger.
 */
export const loadSlipBonuses = slot(async (_token: string) => (): void => {})

/** Opens the identity verification flow. */
export const openIdentityCheck = lateSlot((): void => {})

/** The next step of an unverified customer: the identity check, or support during a manual review. */
export const verifyIdentity = lateSlot((): void => {})

/** After the delay: the customer's deposits have reached the lifetime limit, which they must acknowledge. */
export const askAboutLifetimeLimit = lateSlot((_delay: number, _onAccepted: () => void): void => {})

/** Whether the customer hides their social profile. Undefined without social betting. */
export const readPrivacy = slot(async (): Promise<boolean | undefined> => undefined)
export const savePrivacy = slot(async (_isPrivate: boolean): Promise<void> => {})
