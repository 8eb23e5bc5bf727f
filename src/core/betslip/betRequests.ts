import type { PlaceRequest } from '@/core/bets/placeRequest'
import { config } from '@/core/config'
import { isDefiniteRefusal } from '@/core/errors'
import { exchange } from '@/core/http'
import { options } from '@/core/options'
import { serialize } from '@/core/url'

export interface BetResult {
  /** "ACCEPTED" or "REJECTED". */
  status: string
  rejectionReason: string
  limitedStake: number | undefined
}

export interface PlaceAnswer {
  /** As it came, for the app. */
  reply: unknown
  /** In the order of the bets sent. */
  results: readonly BetResult[]
  geolocationFailureDetails: string
  /** The request was refused as a whole. That says nothing of an earlier one with the same body. */
  isRefused: boolean
}

/** Nobody knows whether the bets were placed. */
export class UnknownResult extends Error {}

const recordOf = (value: unknown): Record<string, unknown> =>
  typeof value === 'object' && value !== null ? (value as Record<string, unknown>) : {}

const textOf = (value: unknown): string => (typeof value === 'string' ? value : '')

function readResult(value: unknown): BetResult {
  const { status, rejectionReason, limitedStake } = recordOf(value)
  return {
    status: textOf(status),
    rejectionReason: textOf(rejectionReason),
    limitedStake: Number(limitedStake) || undefined,
  }
}

/** Places bets. Rejects with `UnknownResult` when no answer came or none that says what became of them. */
export async function sendBets(body: PlaceRequest): Promise<PlaceAnswer> {
  let reply: unknown
  try {
    reply = await exchange(`/bets-api/place?${serialize({ locale: options.language })}`, {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify(body),
    })
  } catch (error) {
    if (!isDefiniteRefusal(error) || !error.code) throw new UnknownResult()
    const refusal = { status: 'REJECTED', rejectionReason: error.code, limitedStake: undefined }
    const results = body.bets.bet.map(() => refusal)
    return { reply: error.body, results, geolocationFailureDetails: '', isRefused: true }
  }
  const { PlaceBetsResponse, ...bare } = recordOf(reply)
  const { betPlacementResult, geolocationFailureDetails } = recordOf(PlaceBetsResponse ?? bare)
  if (!Array.isArray(betPlacementResult)) throw new UnknownResult()
  return {
    reply,
    results: betPlacementResult.map(readResult),
    geolocationFailureDetails: textOf(geolocationFailureDetails),
    isRefused: false,
  }
}

/** The highest stake that the operator takes on the one bet of the body; 0 for no maximum. */
export async function getMaxAllowedBetStake(body: PlaceRequest): Promise<number> {
  const reply = await exchange('/sportsbook/v1/api/getMaxAllowedBetStake', {
    method: 'POST',
    headers: { 'content-type': 'application/x-www-form-urlencoded; charset=UTF-8' },
    body: serialize({ bets: JSON.stringify({ PlaceBetsRequest: body }), sessionToken: config.session }),
  })
  return Number(recordOf(reply).Double) || 0
}
