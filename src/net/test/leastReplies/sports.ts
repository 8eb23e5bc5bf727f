/*
 * Sparse replies to the requests for the price ladder and the event search, with what should be
 * left of them.
 */
import { sportsbookApi } from '@/net/sportsbookApi'
import type { LeastReplies } from './LeastReplies'

export const sportsReplies: readonly LeastReplies[] = [
  {
    request: 'getRootLadder',
    // The empty step is dropped, and '1.5' becomes 1.5 while the fraction stays a text.
    ask: () => sportsbookApi.getRootLadder(),
    replies: [
      { form: 'nothing', reply: {}, reads: { ladder: [] } },
      {
        form: 'texts for numbers',
        reply: { PriceAdjustmentDetailsResponse: { rootLadder: [{ decimal: '1.5', fractional: '1/2' }, {}] } },
        reads: { PriceAdjustmentDetailsResponse: { rootLadder: [{ decimal: 1.5, fractional: '1/2' }] } },
      },
    ],
  },
  {
    request: 'searchEvents',
    // An event needs no more than its id, but a name can't stand in for one.
    ask: () => sportsbookApi.searchEvents('', 'gulls'),
    replies: [
      {
        form: 'an event with no more than its id, and one without',
        reply: { Events: [{ id: '3' }, { name: 'Gulls v Miners' }] },
        reads: { Events: [{ id: 3 }] },
      },
    ],
  },
]
