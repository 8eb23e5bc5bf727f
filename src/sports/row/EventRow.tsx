import { useEffect, useState, type ComponentType } from 'react'
import { Globals } from '../../base/Globals'
import type { EventRowProps } from './EventRowV1'
import { EventRowV2 } from './EventRowV2'

let hasPriceGrid: boolean | undefined

/** Chosen once: lists don't change their looks while they are on screen. */
const usesPriceGrid = () => (hasPriceGrid ??= Boolean(Globals.Features('events.eventsRowV2')))

/** One event in a list. */
export function EventRow(props: EventRowProps) {
  return usesPriceGrid() ? <EventRowV2 {...props} /> : <PlainRow {...props} />
}

let loaded: ComponentType<EventRowProps> | undefined

/**
 * Brands with the grid of prices never load the other row. Not by `lazy`: React puts off what was suspended for as long
 * as prices keep coming, which may be for ever.
 */
function PlainRow(props: EventRowProps) {
  const [Row, setRow] = useState(() => loaded)
  useEffect(() => {
    if (Row) return
    void import('./EventRowV1').then(({ EventRowV1 }) => {
      loaded = EventRowV1
      setRow(() => EventRowV1)
    })
  }, [Row])
  return Row ? <Row {...props} /> : null
}
