import { writable } from '@/core/writable'

/** What the app writes and hooks in, also before the core has started. */
export const betslipInputs = writable({
  /** Written by the location store. */
  isGeoUpdateInProgress: false,
  geolocationDetails: undefined as string | undefined,
  /** Of one line, from the log-in reply. */
  minStake: 0.1,
  /** The operator's reply with the prices of teasers. */
  teaserTables: undefined as unknown,
  /** The customer took a leg off, emptied the slip, or placed it: "SUCCESS", "REJECTED" or "UNKNOWN". */
  onSelectionRemovedCallback: undefined as ((id: string) => void) | undefined,
  onClearAllCallback: undefined as (() => void) | undefined,
  onPlaceBetCallback: undefined as ((status: string, reply?: unknown) => void) | undefined,
  /** The app's own checks right before placing. A text stops the bet and tells why. */
  beforePlaceBet: undefined as (() => Promise<string>) | undefined,
})
