import { Globals } from '@/base/Globals'
import { Hook } from '@/base/hook'
import type { EventNode } from '@/core'
import { openRace } from '@/sports/lists/openSport'

/** Fired when an event is opened from a list. Search results use the same rows, so the search closes on it. */
export const onEventOpened = new Hook('event opened')

/** Opens an event's page or a race's card, which ends the list's subscriptions. */
export function openEvent(event: EventNode): void {
  void onEventOpened.run()
  if (event.isRacing) return openRace(event)
  Globals.navigate('Selections', {
    title: 'DETAILED_EVENT_VIEW',
    event,
    eventId: event.id,
    sport: event.sport,
  })
}

/** The address of the page that opens. A race's card has none. */
export const addressOf = (event: EventNode): string => (event.isRacing ? '' : event.url)

/** The same by the event's web path, which needs the sports tree to be loaded. */
export function followEvent(event: EventNode): void {
  if (!addressOf(event)) return openEvent(event)
  event.navigate()
  void onEventOpened.run()
}
