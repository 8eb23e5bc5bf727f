import { systemBetOf } from '@/core/bets/betTypes'
import { toCents, totalStake } from '@/core/bets/returns'
import { readAnswer, type AccountBet, type PlaceAnswer } from './betRequests'
import { pickKey, pickOf, type RequestedBet } from './compareBets'
import type { UnconfirmedPlacement } from './PlacementLog'

const isOnPickOf = (requested: RequestedBet, bet: AccountBet): boolean =>
  pickOf(requested) ===
  pickKey({
    type: bet.type,
    selectionIds: bet.parts.betPart.map(({ selectionId }) => selectionId),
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
  return toCents(cost) === toCents(stake.amount)
}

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
 * Rebuilds the lost answer from the account's bets. A ticket is decided in one step: what it lacks was rejected. Some
 * servers' bets don't name their request: then it is the newest new ticket that holds nothing but bets of the placement.
 */
export function findInAccount(
  { body, earlierTickets }: UnconfirmedPlacement,
  accountBets: readonly AccountBet[],
  notBefore: number,
): PlaceAnswer | undefined {
  const betsOf = (ticket: number) => accountBets.filter(({ betSlipId }) => betSlipId === ticket)
  const isRequested = (bet: AccountBet) =>
    bet.reqId === undefined && body.bets.bet.some((requested) => isOnPickOf(requested, bet) && costs(requested, bet))
  const ticket = (
    accountBets.find(({ reqId }) => reqId === body.reqId) ??
    accountBets
      .filter(({ betSlipId, betTime }) => betTime >= notBefore && !earlierTickets.includes(betSlipId))
      .sort((one, other) => other.betTime - one.betTime)
      .find(({ betSlipId }) => betsOf(betSlipId).every(isRequested))
  )?.betSlipId
  if (ticket === undefined) return undefined

  const results = body.bets.bet.map((requested) => {
    const bet = betsOf(ticket).find((candidate) => isOnPickOf(requested, candidate))
    return bet ? acceptedResult(bet) : rejectedResult(requested)
  })
  const reply = { PlaceBetsResponse: { betSlipId: ticket, betPlacementResult: results } }
  return readAnswer(reply, body)
}
