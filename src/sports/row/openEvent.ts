import { Globals } from '@/base/Globals'
import { Hook } from '@/base/hook'
import type { EventNode } from '@/core'

/** An event is opened from a list. Rows are search results too, so the search closes itself. */
export const onEventOpened = new Hook('event opened')

/** Opens the page of an event, which ends the streams of the list. */
export function openEvent(event: EventNode): void {
  void onEventOpened.run()
  Globals.navigate('Selections', {
    title: 'DETAILED_EVENT_VIEW',
    event,
    eventId: event.id,
    sport: event.sport,
  })
}

/** The same by the event's web path. It has none until the sports tree is there. */
export function followEvent(event: EventNode): void {
  if (!event.url) return openEvent(event)
  event.navigate()
  void onEventOpened.run()
}
