import { computed } from 'mobx'
import { ticker } from './ticker'

let offset = 0

/** A time of the device's clock by the server's, to about a second: the device's may be wrong by days. */
export const toServerTime = (time: number): number => time + offset

/** In every time zone a day begins on one. */
const quarterHour = computed(() => {
  void ticker._elapsedTime
  return Math.floor(toServerTime(Date.now()) / 900_000)
})

/** In epoch milliseconds. Whatever observes it is derived anew each quarter of an hour, and so at midnight. */
export function serverNow(): number {
  quarterHour.get()
  return toServerTime(Date.now())
}

/** Takes the `Date` header of a reply that no cache can have kept. */
export function takeServerDate(header: string | null): void {
  const time = Date.parse(header ?? '')
  if (!Number.isNaN(time)) offset = time - Date.now()
}
