import type { EventNode } from '@/core'

/** It was on offer and is no more. */
export const isWithdrawn = (event: EventNode): boolean => !event.displayed && event.lastUpdate !== undefined
