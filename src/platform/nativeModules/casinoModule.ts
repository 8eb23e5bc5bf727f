/** True while a download runs, "downloadSessionCancled" when it was cancelled, or a list that starts with its progress. */
export type DownloadProgress = boolean | string | number[]

const listeners = new Set<(payload: DownloadProgress) => void>()

/**
 * Stands in for the native module that downloads game files and, on iOS, serves them from a local server. Games load
 * straight from their provider here, so nothing is downloaded and no server runs.
 */
export const CasinoModule = {
  stopServer(): void {},
  addListener(_event: 'DownloadProgress', listener: (payload: DownloadProgress) => void): void {
    listeners.add(listener)
  },
  /** The native side's end of the event. */
  emit(_event: 'DownloadProgress', payload: DownloadProgress): void {
    for (const listener of listeners) listener(payload)
  },
}
