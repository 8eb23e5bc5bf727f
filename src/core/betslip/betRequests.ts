import type { PlaceRequest } from '@/core/bets/placeRequest'
import { isDefiniteRefusal, NoAnswerError, refusalOf } from '@/core/errors'
import { exchange } from '@/core/http'
import { options } from '@/core/options'
import { session } from '@/core/session'
import { serialize } from '@/core/url'
import { listOf, oneOf, optional, recordOf, type Checked, is } from '@/core/wire/checks'

export interface BetResult {
  /** "ACCEPTED" or "REJECTED". */
  status: string
  rejectionReason: string
  limitedStake: number | undefined
}

export interface Rejection extends BetResult {
  /** Why the location check of the whole placement failed, if it did. */
  locationDetails: string
}

export interface PlaceAnswer {
  /** Unchanged, for the app's receipt. */
  reply: unknown
  /** The `betSlipId` that its accepted bets share. */
  ticket?: number
  /** One for each bet, in the order sent. */
  results: readonly BetResult[]
  geolocationFailureDetails: string
  /** The request was refused as a whole, without a look at its bets. */
  isRefused: boolean
}

const isAmount = recordOf({ amount: is.money })
const isOptionalMoney = optional(is.money)
const payouts = {
  totalPrice: optional(is.number),
  potentialPayout: isOptionalMoney,
  potentialTotalPayout: isOptionalMoney,
  potentialBonusWinnings: isOptionalMoney,
}

const isPlacement = recordOf({
  betSlipId: optional(is.id),
  newBalance: optional(isAmount),
  geolocationFailureDetails: optional(is.text),
  betPlacementResult: listOf(
    recordOf({
      status: oneOf('ACCEPTED', 'REJECTED'),
      rejectionReason: optional(is.text),
      betId: optional(is.id),
      limitedStake: isOptionalMoney,
      totalStake: isOptionalMoney,
      ...payouts,
    }),
  ),
})

const isNamed = optional(recordOf({ name: optional(is.text) }))

const isAccountBet = recordOf({
  id: is.id,
  betSlipId: is.id,
  reqId: optional(is.number),
  betTime: is.number,
  type: is.code,
  stake: isAmount,
  buildABet: optional(is.flag),
  teaserPrice: optional(is.number),
  parts: recordOf({
    betPart: listOf(
      recordOf({ selectionId: is.id, selection: isNamed, market: isNamed, event: isNamed, competition: isNamed }),
    ),
  }),
  ...payouts,
})

/** An open or settled bet: the members that identify it and fill its receipt. */
export type AccountBet = Checked<typeof isAccountBet>

const isBetList = recordOf({ Bets: recordOf({ bet: listOf(isAccountBet) }) })

const refusedAnswer = (body: PlaceRequest, refusal: { code: string; body: unknown }): PlaceAnswer => ({
  reply: refusal.body,
  results: body.bets.bet.map(() => ({ status: 'REJECTED', rejectionReason: refusal.code, limitedStake: undefined })),
  geolocationFailureDetails: '',
  isRefused: true,
})

/** Nothing unless the reply has a clear result for each bet. */
export function readAnswer(reply: unknown, body: PlaceRequest): PlaceAnswer | undefined {
  const placement = (is.record(reply) && reply.PlaceBetsResponse) || reply
  if (!isPlacement(placement) || placement.betPlacementResult.length !== body.bets.bet.length) return undefined
  return {
    reply,
    ticket: placement.betPlacementResult.some(({ status }) => status === 'ACCEPTED') ? placement.betSlipId : undefined,
    results: placement.betPlacementResult.map(({ status, rejectionReason, limitedStake }) => ({
      status,
      rejectionReason: rejectionReason ?? '',
      limitedStake: limitedStake || undefined,
    })),
    geolocationFailureDetails: placement.geolocationFailureDetails ?? '',
    isRefused: false,
  }
}

/** Places bets. Resolves with nothing when their result is unknown, and rejects when it is because of the session. */
export async function sendBets(body: PlaceRequest): Promise<PlaceAnswer | undefined> {
  let reply: unknown
  try {
    reply = await session.request(() =>
      exchange(`/bets-api/place?${serialize({ locale: options.language })}`, {
        method: 'POST',
        headers: { 'content-type': 'application/json' },
        body: JSON.stringify(body),
      }),
    )
  } catch (error) {
    if (refusalOf(error).code === 'NOT_LOGGED_IN') throw error
    return isDefiniteRefusal(error) && error.code ? refusedAnswer(body, error) : undefined
  }
  return readAnswer(reply, body)
}

const postForm = (name: string, fields: Record<string, string | number>) =>
  session.request(() =>
    exchange(`/sportsbook/v1/api/${name}`, {
      method: 'POST',
      headers: { 'content-type': 'application/x-www-form-urlencoded; charset=UTF-8' },
      body: serialize({ ...fields, sessionToken: session.token }),
    }),
  )

async function getBets(name: string, fields: Record<string, string>): Promise<AccountBet[]> {
  const reply = await postForm(name, { ...fields, channelId: options.channelId, locale: options.language })
  // Skipping an unreadable bet could turn "placed" into "not placed".
  if (!isBetList(reply)) throw new NoAnswerError('The list of bets is unreadable')
  return reply.Bets.bet
}

/** Open bets, and those settled between the two times. Read in this order, so that none slips through as it settles. */
export async function getAccountBets(from: number, to: number): Promise<AccountBet[]> {
  const open = await getBets('getOpenBets', { excludeChildBets: 'true' })
  const settled = await getBets('getClosedBets', { from: new Date(from).toISOString(), to: new Date(to).toISOString() })
  return [...open, ...settled]
}

/** The highest stake that the server takes on the one bet of the body; 0 for no maximum. */
export async function getMaxAllowedBetStake(body: PlaceRequest): Promise<number> {
  const reply = await postForm('getMaxAllowedBetStake', { bets: JSON.stringify({ PlaceBetsRequest: body }) })
  if (!is.record(reply) || !(reply.Double === undefined || is.money(reply.Double)))
    throw new NoAnswerError('The highest stake is unreadable')
  return reply.Double ?? 0
}
