import { writable } from '@/core/writable'

/**
 * How a press, or the lookup of an earlier one, ended. "ALREADY_PLACED" comes with the receipt of an earlier press;
 * "NOT_PLACED" means that nothing was sent or nothing arrived. Any text is in `rejectionReason` or `warningMessage`.
 */
export type PlacementStatus = 'SUCCESS' | 'ALREADY_PLACED' | 'REJECTED' | 'UNKNOWN' | 'NOT_PLACED'

/** Values and callbacks that the app sets, possibly before the core has started. */
export const betslipInputs = writable({
  /** Written by the location store. */
  isGeoUpdateInProgress: false,
  geolocationDetails: undefined as string | undefined,
  /** Per line, from the login reply. 0 for visitors, whose minimum is not known. */
  minStake: 0,
  /** The server's reply with the teaser prices. */
  teaserTables: undefined as unknown,
  /** The customer removed a leg, emptied the slip, or placed it. */
  onSelectionRemovedCallback: undefined as ((id: string) => void) | undefined,
  onClearAllCallback: undefined as (() => void) | undefined,
  /** A visitor wants to place the slip. */
  onLogInCallback: undefined as (() => void) | undefined,
  onPlaceBetCallback: undefined as ((status: PlacementStatus, reply?: unknown) => void) | undefined,
  /** The app's checks right before placing. A non-empty message stops the bet and gives the reason. */
  beforePlaceBet: undefined as (() => Promise<string>) | undefined,
  /** The account can tell more about some of the server's reasons than their usual text. */
  explainRefusal: undefined as ((rejectionReason: string) => string | undefined) | undefined,
  /** Gets the error of an `import()`. */
  onCodeMissing: undefined as ((error: unknown) => void) | undefined,
})
