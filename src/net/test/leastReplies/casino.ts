import { casinoApi } from '@/net/requests/casino'
import type { LeastReplies } from './LeastReplies'

const refusal = {
  form: 'a refusal with an error status',
  reply: { errType: 'GEOLOCATION_ERROR' },
  status: 500,
  refusal: { errType: 'GEOLOCATION_ERROR' },
}

export const casinoReplies: readonly LeastReplies[] = [
  {
    request: 'getCasinoGameUrl',
    ask: () => casinoApi.getCasinoGameUrl('EVOLUTION', 'a1'),
    replies: [refusal],
  },
  {
    request: 'getOperatorId',
    ask: () => casinoApi.getOperatorId(),
    replies: [{ form: 'a number', reply: { apiOperatorId: 12 }, reads: { apiOperatorId: '12' } }],
  },
  {
    request: 'getLocalToken',
    ask: () => casinoApi.getLocalToken('OGS'),
    replies: [
      {
        form: 'a token of more digits than a number holds',
        reply: '47110815471108154711',
        reads: '47110815471108154711',
      },
      { form: 'a token that reads as a number', reply: '12e4', reads: '12e4' },
      refusal,
    ],
  },
  {
    request: 'getRecentlyPlayedGames',
    ask: () => casinoApi.getRecentlyPlayedGames(),
    replies: [
      {
        form: 'a number as the id, and a play without one',
        reply: [{ gameId: 7 }, {}, { gameId: 'a1' }],
        reads: [{ gameId: '7' }, { gameId: 'a1' }],
      },
    ],
  },
]
