import type { RouteParams } from '@/base/appStore'
import { core, EventNode } from '@/core'

/** The page's event, if the core has it: passed by a list, or looked up by id, which alone survives a reload. */
export function eventOf({ eventId, event, outright }: RouteParams): EventNode | undefined {
  const given = [event, outright, (outright as { event?: unknown } | undefined)?.event]
  const node = given.find((each) => each instanceof EventNode) ?? core.sports.nodeCache.getNode(String(eventId ?? ''))
  return node instanceof EventNode ? node : undefined
}
