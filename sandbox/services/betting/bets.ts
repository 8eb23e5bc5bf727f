/*
 * Serves the endpoints for placing bets, asking for the highest stake, saving a slip, listing open
 * and settled bets and checking whether bets can be sold. Slips pass through readRequested, which
 * turns the raw parameters into bets, and world.bets then does the actual work. Lists and checks
 * of existing bets go by the account of the session, never by an account named in the request.
 */
import { flag, record, text, texts } from '@sandbox/http/parameters'
import { refuse, refuseWith } from '@sandbox/http/Refusal'
import { service, type Call, type Service } from '@sandbox/http/service'
import { dollars } from '@sandbox/world/accounts/Account'
import { betRecord } from '@sandbox/world/bets/records'
import { readSlip } from './requestedBets'

const slip = { bets: record, reqId: text, acceptPriceChange: flag, geolocationDetails: text }

/**
 * A request that leaves out acceptPriceChange counts as not accepting changed prices.
 */
const readRequested = ({ acceptPriceChange = false, ...params }: Call<typeof slip, 'needed'>['params']) =>
  readSlip({ ...params, acceptPriceChange })

/**
 * Both placing endpoints run this. The location proof travels on under the name blackbox.
 */
function placeBets({ world, session, params }: Call<typeof slip, 'needed'>) {
  const requested = readRequested(params)
  if (!requested.bets.length) return refuse('NO_BETS_SELECTED', 'There is no bet on the slip')
  return world.bets.place(session, { ...requested, blackbox: params.geolocationDetails })
}

const day = 24 * 60 * 60_000

/**
 * An empty text stands for the default, and a text that Date.parse can't read is refused with
 * status 400 instead of passing NaN on as a limit.
 */
function readTime(value: string, name: string, otherwise: number): number {
  const time = value === '' ? otherwise : Date.parse(value)
  return Number.isNaN(time) ? refuseWith(400, 'BAD_REQUEST', `Can't read ${name}`) : time
}

export const betServices: readonly Service[] = [
  service({ name: 'placeBets', at: 'POST bets/place', session: 'needed', reads: slip, answer: placeBets }),
  service({ name: 'placeBets', at: 'POST api/placeBets', session: 'needed', reads: slip, answer: placeBets }),
  service({
    name: 'getMaxAllowedBetStake',
    at: 'POST api/getMaxAllowedBetStake',
    session: 'needed',
    reads: slip,
    answer({ world, session, params }) {
      const [bet] = readRequested(params).bets
      // Only the first bet of the slip is looked at. The stake is converted to dollars, and a slip
      // without bets gets 0.
      return { Double: bet ? dollars(world.bets.highestStake(session.account, bet)) : 0 }
    },
  }),
  service({
    name: 'saveBetslip',
    at: 'POST api/saveBetslip',
    session: 'optional',
    reads: slip,
    answer({ world, params }) {
      // Bets without legs are dropped silently; the slip is refused only if none remain.
      const bets = readRequested(params).bets.filter(({ legs }) => legs.length)
      return bets.length
        ? { Result: { id: world.bets.save(bets) } }
        : refuse('NO_BETS_SELECTED', 'There is no bet on the slip')
    },
  }),
  service({
    name: 'getOpenBets',
    at: 'POST api/getOpenBets',
    session: 'needed',
    answer: ({ world, session }) => ({ Bets: { bet: world.bets.openOf(session.account).map(betRecord) } }),
  }),
  service({
    name: 'getClosedBets',
    at: 'POST api/getClosedBets',
    session: 'needed',
    reads: { from: text, to: text },
    answer({ world, session, params }) {
      const now = world.clock.now()
      // Without limits in the request the list covers the last 30 days up to now.
      const from = readTime(params.from, 'from', now - 30 * day)
      const to = readTime(params.to, 'to', now)
      return { Bets: { bet: world.bets.settledOf(session.account, from, to).map(betRecord) } }
    },
  }),
  service({
    name: 'validateBetswapOpenBets',
    at: 'POST betSwap/api/bets/validate/sell',
    session: 'needed',
    reads: { betIds: texts },
    answer({ world, session, params }) {
      // Only numbers may become keys of the reply.
      const ids = params.betIds.map(Number).filter((id) => Number.isSafeInteger(id) && id > 0)
      return Object.fromEntries(
        ids.map((id) => {
          const bet = world.bets.find(id)
          // For an unknown id the first comparison is already false, so the fields of a missing
          // bet are not read. Settled bets and those with an entitlement can't be sold either.
          const isOwn = bet?.account === session.account && !bet.settled && !bet.entitlement
          return [id, { isValid: isOwn && ['SINGLE', 'MULTIPLE'].includes(bet.type) }]
        }),
      )
    },
  }),
]
