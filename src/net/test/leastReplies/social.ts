/*
 * Sparse replies to two social requests, with the numbers, times and lists to be read from them.
 */
import { socialApi, socialClassicApi } from '@/net/requests/social'
import type { LeastReplies } from './LeastReplies'

/**
 * Wraps events for replies and readings alike. Without arguments it gives the empty list that a
 * bare Events record should read as.
 */
const events = (...event: unknown[]) => ({ Events: { event } })

export const socialReplies: readonly LeastReplies[] = [
  {
    request: 'getSocialCombo',
    ask: () => socialApi.getSocialCombo(7),
    replies: [
      {
        form: 'texts for numbers and times',
        reply: { selectionIds: ['5', 6], earliestEventTime: '2026-12-26T16:00:00Z' },
        reads: { selectionIds: [5, 6], earliestEventTime: 1798300800000 },
      },
      { form: 'no selections', reply: { selectionIds: null }, reads: {} },
    ],
  },
  {
    request: 'getSelectionEvents',
    // The text '3' becomes 3, and the event without an id is dropped.
    ask: () => socialClassicApi.getSelectionEvents([5]),
    replies: [
      { form: 'no events', reply: { Events: {} }, reads: events() },
      { form: 'an id as a text, and an event without one', reply: events({ id: '3' }, {}), reads: events({ id: 3 }) },
    ],
  },
]
