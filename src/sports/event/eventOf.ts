import type { RouteParams } from '@/base/appStore'
import { core, EventNode } from '@/core'

/**
 * The event that a page was opened for, if the core knows it: handed over by a list, or by its id, which alone outlives
 * a reload.
 */
export function eventOf({ eventId, event, outright }: RouteParams): EventNode | undefined {
  const given = [event, outright, (outright as { event?: unknown } | undefined)?.event]
  const node = given.find((each) => each instanceof EventNode) ?? core.sports.nodeCache.getNode(String(eventId ?? ''))
  return node instanceof EventNode ? node : undefined
}
