import { readPlacement } from '@/betslip/placedBets'
import { apiService } from '@/net/apiService'
import { sportsbookApi } from '@/net/sportsbookApi'
import type { LeastReplies } from './LeastReplies'

const accepted = { status: 'ACCEPTED', betId: 7 }
const teaserPrices = { properties: { teaserTeams: [{ team: 2, teaserPoints: [{ point: 6, price: -110 }] }] } }

export const betsReplies: readonly LeastReplies[] = [
  {
    request: 'placeBets',
    ask: async (reply) => readPlacement(reply),
    replies: [
      {
        form: 'no more than that the bet was accepted',
        reply: { betPlacementResult: [accepted] },
        reads: { accepted: [{ betId: 7, betParts: [], totalStake: 0 }], rejected: [] },
      },
      {
        form: 'wrapped, with texts for numbers',
        reply: {
          PlaceBetsResponse: {
            betSlipId: '12',
            newBalance: { amount: '90.5' },
            betPlacementResult: [
              { ...accepted, betId: '7', totalStake: '10', totalPrice: '2.5', potentialPayout: '25' },
            ],
          },
        },
        reads: {
          accepted: [{ betId: 7, ticketRef: '12', totalStake: 10, totalPrice: 2.5, potentialPayout: 25 }],
          newBalance: { amount: 90.5 },
        },
      },
      {
        form: 'a sport with no more than its name',
        reply: {
          betPlacementResult: [
            {
              ...accepted,
              betType: 'MULTIPLE',
              betPartPlacementResult: [{ selectionId: '5', selectionName: 'Gulls' }, { selectionId: '6' }],
              bet: { teaserPrice: '-110', parts: { betPart: [{ sport: { name: 'Football' }, teaserAdjust: '6' }] } },
            },
          ],
        },
        reads: {
          accepted: [{ isTeaser: true, sport: '', betParts: [{ selectionId: 5, marketName: '' }, { selectionId: 6 }] }],
        },
      },
      {
        form: 'no more than that the bet was rejected',
        reply: { betPlacementResult: [{ status: 'REJECTED' }] },
        reads: { accepted: [], rejected: [{ rejectionReason: '' }] },
      },
    ],
  },
  {
    request: 'getTeaserPrices',
    ask: () => apiService.getTeaserPrices(),
    replies: [
      { form: 'nothing', reply: {}, reads: { teaserSports: [] } },
      {
        form: 'a sport without prices beside another',
        reply: { teaserSports: [{ sportCode: 'BOXING' }, { sportCode: 'BASKETBALL', teaserPrices }] },
        reads: { teaserSports: [{ sportCode: 'BASKETBALL', teaserPrices }] },
      },
    ],
  },
  {
    request: 'getTeaserMarkets',
    ask: () => apiService.getTeaserMarkets(),
    replies: [
      {
        form: 'a bad entry',
        reply: [{}, { marketTypeCode: 'BASKETBALL:FT:OU' }],
        reads: [{ marketTypeCode: 'BASKETBALL:FT:OU' }],
      },
    ],
  },
  {
    request: 'saveBetslip',
    ask: () => sportsbookApi.saveBetslip('{}'),
    replies: [{ form: 'a number as the code', reply: { Result: { id: 4711 } }, reads: { Result: { id: '4711' } } }],
  },
]
