import { writable } from './writable'

/** What the app writes and hooks in before the first bet. */
export const betslip = writable({
  /** Written by the location store. */
  isGeoUpdateInProgress: false,
  geolocationDetails: undefined as string | undefined,
  /** The customer took a leg off, emptied the slip, or placed it. */
  onSelectionRemovedCallback: undefined as ((id: string) => void) | undefined,
  onClearAllCallback: undefined as (() => void) | undefined,
  onPlaceBetCallback: undefined as ((status: string, reply?: unknown) => void) | undefined,
})
