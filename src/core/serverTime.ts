import { computed } from 'mobx'
import { ticker } from './ticker'

let offset = 0

/** A time of the device's clock by the server's, to about a second: the device's may be wrong by days. */
export const toServerTime = (time: number): number => time + offset

/** Local time in quarters of an hour: in every time zone the days begin on one. */
const localTime = computed(() => {
  void ticker._elapsedTime
  return Math.floor(toServerTime(Date.now()) / 900_000) - new Date().getTimezoneOffset() / 15
})

/** In epoch milliseconds. Whatever observes it is derived anew at midnight, and when the customer travels. */
export function serverNow(): number {
  localTime.get()
  return toServerTime(Date.now())
}

/** Takes the `Date` header of a reply that no cache can have kept. */
export function takeServerDate(header: string | null): void {
  const time = Date.parse(header ?? '')
  if (!Number.isNaN(time)) offset = time - Date.now()
}
