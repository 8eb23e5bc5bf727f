import type { EventNode } from '@/core'

/** The event is no longer offered. */
export const isWithdrawn = (event: EventNode): boolean => !event.displayed && event.lastUpdate !== undefined
