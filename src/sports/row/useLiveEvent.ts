import { useContext, useEffect } from 'react'
import { oncePerBurst } from '@/base/oncePerBurst'
import { core, type EventNode } from '@/core'
import { PageContext } from '@/ui/binding/PageContext'

/** Debounce: rows scrolled past quickly never subscribe, and one that comes straight back stays subscribed. */
const settleTime = 200

/** How many rows show each event. */
const rows = new Map<string, number>()
const subscribe = oncePerBurst(() => core.subscriptions.events.replace(rows.keys(), 'rows'), settleTime)

function change(id: string, by: number): void {
  const count = (rows.get(id) ?? 0) + by
  if (count) rows.set(id, count)
  else rows.delete(id)
  subscribe()
}

/** Subscribes to an event's key markets while its row is near the viewport. */
export function useLiveEvent(event: EventNode | undefined): void {
  const isOnScreen = useContext(PageContext)
  const id = isOnScreen ? event?.id : undefined
  useEffect(() => {
    if (!id) return undefined
    change(id, 1)
    return () => change(id, -1)
  }, [id])
}
