let offset = 0

/** The server's time in epoch milliseconds, to about a second: the device's own clock may be wrong by days. */
export const serverNow = (): number => Date.now() + offset

/** Takes the `Date` header of a reply that no cache can have kept. */
export function takeServerDate(header: string | null): void {
  const time = Date.parse(header ?? '')
  if (!Number.isNaN(time)) offset = time - Date.now()
}
