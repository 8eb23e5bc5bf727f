import type { RequestedBet, RequestedLeg } from '@sandbox/world/bets/model'
import { membersOf } from '@/core/wire/checks'

// Parses placement requests. An unreadable field counts as missing; the placement checks then reject the bet.

type Members = Readonly<Record<string, unknown>>

const listOf = (value: unknown): readonly Members[] => (Array.isArray(value) ? value.map(membersOf) : [])

const textOf = (value: unknown): string =>
  typeof value === 'string' || typeof value === 'number' ? String(value).slice(0, 40) : ''

function numberOf(value: unknown): number | undefined {
  const read = textOf(value) === '' ? NaN : Number(value)
  return Number.isFinite(read) ? read : undefined
}

const amount = /^\d{1,9}(\.\d{1,2})?$/

/** Dollars to whole cents. Undefined for any other format, so that a stake is never rounded. */
const centsOf = ({ amount: value, currency }: Members): number | undefined =>
  amount.test(textOf(value)) && (currency === undefined || currency === 'USD')
    ? Math.round(Number(value) * 100)
    : undefined

function readLeg(part: Members): RequestedLeg {
  const odds = membersOf(part.odds)
  return {
    selectionId: numberOf(part.selectionId) ?? 0,
    price: numberOf(odds.decimal),
    atStartingPrice: odds.priceType === 'STARTING',
    line: textOf(part.line),
    oddsType: textOf(part.oddsType) || 'DECIMAL',
    teaserAdjust: numberOf(part.teaserAdjust),
  }
}

function readBet(bet: Members): RequestedBet {
  return {
    type: textOf(bet.type),
    eachWay: bet.winType === 'EACH_WAY',
    legs: listOf(membersOf(bet.parts).betPart).map(readLeg),
    unit: centsOf(membersOf(bet.stake)),
    wantsFreeBet: bet.bonusStake !== undefined,
    accountBonusId: numberOf(bet.accountBonusId),
    buildABet: bet.buildABet === true,
    teaserPrice: numberOf(bet.teaserPrice),
    referredBetId: numberOf(bet.referredBetId),
    comboBoostId: numberOf(bet.comboBoostId),
  }
}

interface RequestedSlip {
  bets: RequestedBet[]
  reqId: string
  acceptsChanges: boolean
}

/** Classic requests wrap the whole slip in `bets`; the bets service sends it unwrapped. */
export function readSlip(params: {
  bets: Members | undefined
  reqId: string
  acceptPriceChange: boolean
}): RequestedSlip {
  const wrapped = params.bets?.PlaceBetsRequest
  const slip = wrapped === undefined ? params : membersOf(wrapped)
  return {
    bets: listOf(membersOf(slip.bets).bet).map(readBet),
    reqId: textOf(slip.reqId),
    acceptsChanges: slip.acceptPriceChange === true,
  }
}
