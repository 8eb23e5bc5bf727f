/*
 * Defines the endpoints that report an account's past: money movements, records of the old
 * platform, sessions and a win-loss statement. Readers turn the raw parameters into typed values
 * before an answer runs, and an absent date becomes an open bound, so the answers compare without
 * special cases. Both transaction endpoints go through one helper for filtering and paging, and
 * differ in their parameters and the shape of the reply. The old platform's endpoints are
 * generated from the keys of oldKinds and added at the end of the list.
 */
import { number, text, texts, type Reader } from '@sandbox/http/parameters'
import { refuseWith } from '@sandbox/http/Refusal'
import { service, type Service } from '@sandbox/http/service'
import type { Account } from '@sandbox/world/accounts/Account'
import { statementOf, type Movement } from '@sandbox/world/accounts/money'
import { oldKinds, type OldKind } from '@sandbox/world/history/oldPlatform'
import { totalsOf } from '@sandbox/world/history/totals'

/**
 * Fixed by the server: the client moves only the offset.
 */
const oldPageSize = 100

/** An ISO time, or a day ("2026-12-26") at `timeOfDay` in the server's zone. */
const time =
  (timeOfDay: string, whenAbsent: number): Reader<number> =>
  (value, name) => {
    const given = text(value, name)
    if (!given) return whenAbsent
    // A bare day would be parsed as UTC. With a time and no offset it is parsed as local time
    // instead.
    const parsed = Date.parse(given.includes('T') ? given : `${given}T${timeOfDay}`)
    return Number.isNaN(parsed) ? refuseWith(400, 'BAD_REQUEST', `Can't read ${name}`) : parsed
  }

const start = time('00:00:00.000', 0)
/**
 * The last millisecond of the day, because periods include their end: a movement at 18:00 on the
 * closing day still counts.
 */
const end = time('23:59:59.999', Infinity)
const period = { from: start, to: end }
const paging = { excludedTransactionTypes: texts, firstResult: number, maxResults: number }

/**
 * The common form for both transaction endpoints, whichever names and date formats their
 * parameters have.
 */
interface Query {
  from: number
  to: number
  excludedTransactionTypes: string[]
  firstResult: number | undefined
  maxResults: number | undefined
}

/**
 * Filters first and pages afterwards, so firstResult counts only movements that are listed. The
 * optional test adds the conditions of one endpoint.
 */
function transactions(account: Account, query: Query, fits: (movement: Movement) => boolean = () => true) {
  const { from, to, excludedTransactionTypes: excluded, firstResult = 0, maxResults = Infinity } = query
  const isListed = (movement: Movement) =>
    movement.at >= from && movement.at <= to && !excluded.includes(movement.type) && fits(movement)
  // firstResult 20 with maxResults 10 gives the items 20 to 29. Without maxResults the end is
  // Infinity and the rest follows.
  return statementOf(account, isListed).slice(firstResult, firstResult + maxResults)
}

/**
 * The prefix of the kind decides the path and the reply: migrated-data kinds give all records of
 * the period at once, the others a page and a count.
 */
const oldPlatform = (Object.keys(oldKinds) as OldKind[]).map((kind): Service =>
  kind.startsWith('migrated-data/')
    ? service({
        name: 'getMigratedTransactions',
        at: `GET baseApi/bets/${kind}`,
        session: 'needed',
        reads: period,
        answer: ({ world, session, params }) => ({
          properties: world.history.oldRecordsOf(session.account, kind, params.from, params.to),
        }),
      })
    : service({
        name: 'getHistoricalTransactions',
        at: `GET baseApi/migrated/${kind}`,
        session: 'needed',
        reads: { ...period, offset: number },
        answer({ world, session, params: { from, to, offset = 0 } }) {
          const records = world.history.oldRecordsOf(session.account, kind, from, to)
          // The count is taken before paging, so a client can tell whether more follow: 250
          // records at offset 200 give count 250 and 50 properties.
          return { count: records.length, properties: records.slice(offset, offset + oldPageSize) }
        },
      }),
)

export const historyServices: readonly Service[] = [
  service({
    name: 'getTransactionHistory',
    at: 'POST api/getTransactionHistory',
    session: 'needed',
    reads: { ...period, ...paging },
    answer: ({ session, params }) => ({ Result: { transactions: transactions(session.account, params) } }),
  }),
  service({
    name: 'getTransactionHistory',
    at: 'POST baseApi/bets/transactions/history',
    session: 'needed',
    reads: { ...paging, startDate: number, endDate: number, fundType: texts, transType: texts, productType: text },
    answer({ session, params }) {
      // The dates are numbers here and are compared with movement.at directly, without the readers
      // for ISO dates.
      const { startDate: from = 0, endDate: to = Infinity, fundType: funds, transType: types, productType } = params
      // An empty list of funds or types restricts nothing. GAMES keeps the movements that have a
      // game, and any other productType keeps those without one.
      const fits = ({ type, fundType, game }: Movement) =>
        (!funds.length || funds.includes(fundType)) &&
        // Tax travels with its settlement, because clients show the two as one row.
        (!types.length || types.includes(type === 'TAX_ON_WINNINGS' ? 'SETTLEMENT' : type)) &&
        (!productType || (productType === 'GAMES') === (game !== undefined))
      // Puts the dates under the names that the helper reads.
      return { properties: transactions(session.account, { ...params, from, to }, fits) }
    },
  }),
  service({
    name: 'getSessionHistory',
    at: 'GET baseApi/sessions/details',
    session: 'needed',
    reads: period,
    answer: ({ world, session, params }) => ({
      sessions: world.history.sessionsOf(session.account, params.from, params.to),
    }),
  }),
  service({
    name: 'betHistoryExport',
    at: 'GET baseApi/bets/win-loss-statement',
    session: 'needed',
    reads: { startDate: text, endDate: text },
    answer({ session: { account }, params: { startDate, endDate } }) {
      // The dates are read as text and parsed only here, so that the reply can repeat them just as
      // they were given.
      const totals = totalsOf(account, start(startDate, 'startDate'), end(endDate, 'endDate'))
      // Winnings alone keep a group: no bets but an amountWon of 500 is still reported. Only when
      // both are zero is it left undefined.
      const ifAny = (bets: typeof totals.all) => (bets.numberOfBets || bets.amountWon ? bets : undefined)
      return {
        firstName: account.details.firstName,
        lastName: account.details.surname,
        userName: account.username,
        email: account.details.email,
        startDate,
        endDate,
        startingPeriodBalance: totals.opening,
        endingPeriodBalance: totals.closing,
        amountDeposited: totals.deposited,
        amountWithdrawn: totals.withdrawn,
        sportsbookBets: ifAny(totals.sports),
        casinoBets: ifAny(totals.casino),
        totalBets: ifAny(totals.all),
      }
    },
  }),
  ...oldPlatform,
]
