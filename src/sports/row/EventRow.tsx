import { Globals } from '@/base/Globals'
import { lazyView } from '@/ui/lazy/lazyView'
import { placeholder } from '@/ui/lazy/placeholder'
import type { EventRowProps } from './EventRowV1'
import { EventRowV2 } from './EventRowV2'

// Brands with the price grid never load the other row.
const EventRowV1 = lazyView<EventRowProps>(async () => (await import('./EventRowV1')).EventRowV1, {
  loading: placeholder(132),
})

let hasPriceGrid: boolean | undefined

/** Read once, so that lists don't change layout while on screen. */
export const usesPriceGrid = () => (hasPriceGrid ??= Boolean(Globals.Features('events.eventsRowV2')))

/** One event in a list. */
export function EventRow(props: EventRowProps) {
  return usesPriceGrid() ? <EventRowV2 {...props} /> : <EventRowV1 {...props} />
}
