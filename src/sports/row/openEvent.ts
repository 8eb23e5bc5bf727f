import { Globals } from '../../base/Globals'
import { Hook } from '../../base/hook'
import type { EventNode } from '../../core'

/** What trackers hear of it: nothing, that the event page was opened, or also which event was browsed. */
export type Noted = 'nothing' | 'screen' | 'browse'

/** An event is opened from a list. Rows are search results too, so the search closes itself; trackers note it. */
export const onEventOpened = new Hook<[event: EventNode, noted: Noted]>('event opened')

/** Opens the page of an event, which ends the streams of the list. */
export function openEvent(event: EventNode, noted: Noted = 'nothing'): void {
  void onEventOpened.run(event, noted)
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
  void onEventOpened.run(event, 'nothing')
}
