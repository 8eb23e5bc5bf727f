import { systemBetOf } from '@/core/bets/betTypes'
import { toCents, totalStake } from '@/core/bets/returns'
import { readAnswer, type AccountBet, type PlaceAnswer } from './betRequests'
import { pickKey, pickOf, type RequestedBet } from './compareBets'
import type { Placement } from './PlacementLog'

const isOnPickOf = (requested: RequestedBet, bet: AccountBet): boolean =>
  pickOf(requested) ===
  pickKey({
    type: bet.type,
    selectionIds: bet.parts.betPart.flatMap(({ selectionId, selection }) => selectionId ?? selection.id ?? []),
    isSameGame: Boolean(bet.buildABet),
    isTeaser: Boolean(bet.teaserPrice),
  })

function costs(requested: RequestedBet, { stake }: AccountBet): boolean {
  const cost = totalStake({
    stake: requested.stake.amount,
    bonusStake: 'bonusStake' in requested ? requested.bonusStake?.amount : 0,
    eachWay: requested.winType === 'EACH_WAY',
    numberOfBets: systemBetOf(requested.type, requested.parts.betPart.length)?.numberOfBets,
  })
  const isFreeBet = !Number(requested.stake.amount)
  // Some servers leave it out, or name 0 for a free bet.
  return stake.amount === undefined || (isFreeBet && !stake.amount) || toCents(cost) === toCents(stake.amount)
}

/** The bets of one placement share it: their ticket, or else their time. */
const slipOf = ({ betSlipId, betTime, id }: AccountBet) => betSlipId ?? betTime ?? id

/** The bet as the reply to its placement would have described it. */
const acceptedResult = (bet: AccountBet) => ({
  ...bet,
  status: 'ACCEPTED',
  betId: bet.id,
  betType: bet.type,
  totalStake: bet.stake.amount,
  betPartPlacementResult: bet.parts.betPart.map((leg) => ({
    ...leg,
    selectionName: leg.selection?.name,
    marketName: leg.market?.name,
    eventName: leg.event?.name,
    competition: leg.competition?.name,
  })),
  bet,
})

/** The server's reason was lost with its reply. */
const rejectedResult = ({ type, parts }: RequestedBet) => ({
  status: 'REJECTED',
  rejectionReason: 'BETSLIP_REJECTED',
  betType: type,
  betPartPlacementResult: parts.betPart,
})

/**
 * Rebuilds the lost answer from the account's bets. What its slip lacks counts as rejected. Some servers' bets don't name
 * their request: then it is the newest new slip that holds a bet of the placement.
 */
export function findInAccount(
  { body, earlierTickets }: Placement,
  accountBets: readonly AccountBet[],
  notBefore: number,
): PlaceAnswer | undefined {
  const isRequested = (bet: AccountBet) =>
    bet.reqId === undefined && body.bets.bet.some((requested) => isOnPickOf(requested, bet) && costs(requested, bet))
  const isNew = ({ betSlipId = 0, betTime = Infinity }: AccountBet) =>
    betTime >= notBefore && !earlierTickets.includes(betSlipId)
  const found =
    accountBets.find(({ reqId }) => reqId === body.reqId) ??
    accountBets
      .filter(isNew)
      .sort((one, other) => (other.betTime ?? 0) - (one.betTime ?? 0))
      .find(isRequested)
  if (!found) return undefined

  const slip = accountBets.filter((bet) => slipOf(bet) === slipOf(found))
  const results = body.bets.bet.map((requested) => {
    const bet = slip.find((candidate) => isOnPickOf(requested, candidate))
    return bet ? acceptedResult(bet) : rejectedResult(requested)
  })
  const reply = { PlaceBetsResponse: { betSlipId: found.betSlipId, betPlacementResult: results } }
  return readAnswer(reply, body)
}
