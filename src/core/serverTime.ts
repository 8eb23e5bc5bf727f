let offset = 0

/** A time of the device's clock by the server's, to about a second: the device's may be wrong by days. */
export const toServerTime = (time: number): number => time + offset

/** In epoch milliseconds. */
export const serverNow = (): number => toServerTime(Date.now())

/** Takes the `Date` header of a reply that no cache can have kept. */
export function takeServerDate(header: string | null): void {
  const time = Date.parse(header ?? '')
  if (!Number.isNaN(time)) offset = time - Date.now()
}
