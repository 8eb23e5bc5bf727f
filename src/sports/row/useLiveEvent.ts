import { useContext, useEffect } from 'react'
import { core, type EventNode } from '@/core'
import { PageContext } from '@/ui/binding/PageContext'

/** Rows that fly past on a quick scroll are not worth a stream, and one that comes straight back keeps its own. */
const settleTime = 200

/** How many rows show each event. */
const rows = new Map<string, number>()
let timer: ReturnType<typeof setTimeout> | undefined

function change(id: string, by: number): void {
  const count = (rows.get(id) ?? 0) + by
  if (count) rows.set(id, count)
  else rows.delete(id)
  timer ??= setTimeout(() => {
    timer = undefined
    core.subscriptions.events.replace(rows.keys(), 'rows')
  }, settleTime)
}

/** Keeps an event live, with its key markets, while its row is near the screen. */
export function useLiveEvent(event: EventNode | undefined): void {
  const isOnScreen = useContext(PageContext)
  const id = isOnScreen ? event?.id : undefined
  useEffect(() => {
    if (!id) return undefined
    change(id, 1)
    return () => change(id, -1)
  }, [id])
}
