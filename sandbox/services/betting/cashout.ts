/*
 * Answers a signed-in customer's cash-out requests: quoting offers, selling a bet for an amount,
 * and setting or clearing the thresholds of an automatic sale. Handlers that take a single bet
 * look it up through an ownership check first and change nothing until their own checks have
 * passed. Quotes and sales are left to `world.cashouts`, while the thresholds are kept on the bet
 * itself.
 */
import { number, record, text, texts } from '@sandbox/http/parameters'
import { refuse, refuseTyped, refuseWith } from '@sandbox/http/Refusal'
import { service, type Service } from '@sandbox/http/service'
import type { Session } from '@sandbox/world/accounts/Session'
import { canBeCashedOut, isReached } from '@sandbox/world/bets/Cashouts'
import type { PlacedBet } from '@sandbox/world/bets/model'
import type { World } from '@sandbox/world/World'

function ownBet(world: World, session: Session, id: number | undefined): PlacedBet {
  // A missing id is looked up as 0. Another account's bet gets the same refusal as an unknown one,
  // so the reply doesn't tell them apart.
  const bet = world.bets.find(id ?? 0)
  return bet?.account === session.account ? bet : refuse('NOT_FOUND', 'No such bet')
}

/** Cents, for a positive amount with at most two decimals. */
function centsOf(amount: number | undefined, name: string): number {
  // In floating point 1.15 * 100 is 114.99999999999999, hence the rounding to 115, which divides
  // back to 1.15. 1.005 rounds to 100, and 1 is not 1.005, so it is refused.
  const cents = Math.round((amount ?? 0) * 100)
  return cents > 0 && cents / 100 === amount ? cents : refuseWith(400, 'BAD_REQUEST', `Can't read ${name}`)
}

export const cashoutServices: readonly Service[] = [
  service({
    name: 'calculateCashout',
    at: 'POST api/calculateCashout',
    session: 'needed',
    reads: { betIds: texts },
    answer({ world, session, params }) {
      // Bets that can't be quoted are left out without an error. `betNo` is counted after that: if
      // the second of three is settled, the others get 1 and 2.
      const cashoutResult = params.betIds
        .flatMap((id) => world.bets.find(Number(id)) ?? [])
        .filter((bet) => bet.account === session.account && !bet.settled && canBeCashedOut(bet))
        .map((bet, position) => ({ ...world.cashouts.quote(bet), betNo: position + 1 }))
      return { CalculateCashoutResponse: { cashoutResult } }
    },
  }),
  service({
    name: 'cashoutBet',
    at: 'POST bets/cashout/:betId/:selectionId',
    session: 'needed',
    reads: {
      betId: number,
      cashOutAmount: number,
      fullCashOutAmount: number,
      requestId: text,
      geolocationDetails: text,
    },
    answer({ world, session, params }) {
      const bet = ownBet(world, session, params.betId)
      const amount = centsOf(params.cashOutAmount, 'cashOutAmount')
      const seenOffer = centsOf(params.fullCashOutAmount, 'fullCashOutAmount')
      if (amount > seenOffer) refuseWith(400, 'BAD_REQUEST', 'The amount is above the offer')
      const { requestId, geolocationDetails: blackbox } = params
      return world.cashouts.cashOut(session, bet, { amount, seenOffer, requestId, blackbox })
    },
  }),
  service({
    name: 'autoCashout',
    at: 'POST baseApi/cashout/preorder',
    session: 'needed',
    reads: { betId: number, geolocationDetails: text, autocashoutOptions: record },
    answer({ world, session, params }) {
      const bet = ownBet(world, session, params.betId)
      if (bet.settled) refuseTyped('BET_CLOSED', 'The bet is closed')
      if (!canBeCashedOut(bet)) refuseTyped('NOT_AVAILABLE', "This bet can't be cashed out")
      const blocker = world.cashouts.findBlocker(session, params.geolocationDetails)
      if (blocker) refuseTyped(blocker, "You can't cash out at the moment")

      const stopLoss = number(params.autocashoutOptions?.stopLoss ?? undefined, 'stopLoss')
      const stopWin = number(params.autocashoutOptions?.stopWin ?? undefined, 'stopWin')
      // A missing upper limit counts as infinite, so 10 alone passes as `stopLoss`. Equal limits
      // are refused, and so is a `stopWin` of 0.
      if (!(stopLoss || stopWin) || (stopLoss ?? 0) < 0 || (stopWin ?? Infinity) <= (stopLoss ?? 0))
        refuseTyped('INVALID_THRESHOLDS', 'The lower amount must be below the higher one')
      // A `stopLoss` of 0 means none, so its key is left out.
      const thresholds = { ...(stopLoss && { stopLoss }), ...(stopWin && { stopWin }) }
      // The customer may have set them by an offer for more of the bet than is left.
      if (isReached(bet, thresholds))
        refuseTyped('THRESHOLD_REACHED', 'The offer has changed, and your bet would be sold at once. Nothing was set.')
      // Replaces both earlier thresholds, even if only one is given now.
      bet.autoCashout = thresholds
      return { status: 'SUCCESS' }
    },
  }),
  service({
    name: 'resetAutoCashout',
    at: 'DELETE baseApi/cashout/preorder',
    session: 'needed',
    reads: { betId: number },
    answer({ world, session, params }) {
      const bet = ownBet(world, session, params.betId)
      if (bet.settled) refuseTyped('BET_CLOSED', 'The bet is closed')
      delete bet.autoCashout
      return { status: 'SUCCESS' }
    },
  }),
]
