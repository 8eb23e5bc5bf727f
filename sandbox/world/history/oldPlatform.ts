/**
 * Generates made-up history in the record shapes of the old platform. `oldRecords` looks a kind up
 * in `oldKinds`, spreads its `count` records evenly over a span that ends a day before `until`,
 * drops those outside the asked range and lets `make` fill in the fields. Everything follows from
 * a record's number and time, so the same arguments give the same records.
 */
const hour = 60 * 60_000

interface Kind {
  count: number
  /** The members of the `n`th record, counted from the newest, which was written `at` that time. */
  make: (n: number, at: number) => Record<string, unknown>
}

/**
 * Cycles through the values: `turn(5, 100, -25, 47.73, -60)` takes index 5 % 4 = 1, so -25. Lists
 * of equal length within one record stay in step, which keeps a type and its amount together.
 */
const turn = <T>(n: number, ...values: T[]) => values[n % values.length] as T
const ip = (n: number) => `192.0.2.${10 + n}`

/** The kinds of record that were taken over from the old platform, by the end of their path. */
export const oldKinds = {
  'migrated-data/transactions': {
    count: 12,
    make: (n, at) => ({
      operation: turn(n, 'Deposit', 'Bet', 'Winnings', 'Withdrawal'),
      transactionDate: at,
      amount: turn(n, 100, -25, 47.73, -60),
    }),
  },
  'migrated-data/diamondtransactions': {
    count: 6,
    make: (n, at) => ({
      transactionType: turn(n, 'Earned', 'Redeemed'),
      transactionTimestamp: at,
      amount: turn(n, 12.5, -10),
    }),
  },
  'migrated-data/usertransactions': {
    count: 6,
    make: (n, at) => ({
      userTranType: turn(n, 'Goodwill', 'Adjustment', 'Fee'),
      transactionTimestamp: at,
      amount: turn(n, 5, 0, -1.5),
    }),
  },
  'migrated-data/casinotransactions': {
    count: 8,
    make: (n, at) => ({
      gameType: turn(n, 'Slots', 'Blackjack', 'Roulette'),
      latTransactionTime: at,
      totalAmount: turn(n, -12, 30, -8.5),
    }),
  },
  'migrated-data/bets': {
    count: 6,
    // Odd numbers become parlays. The first leg's own `Won` overrides the `Lost` that is set
    // before the spread, while the second leg has no status and keeps `Lost`, so the parlay wins
    // 0. The prices +150 and +300 are factors 2.5 and 4, together 10, which is +900.
    make(n, at) {
      const isParlay = n % 2 === 1
      const game = { marketName: 'Money Line', team1Name: 'Harbor City Gulls', team2Name: 'Iron Ridge Miners' }
      const legs = [
        { ...game, oddName: 'Harbor City Gulls', price: '+150', settlementStatus: 'Won' },
        { marketName: 'League Winner', team1Name: 'Pro Hockey', oddName: 'Northgate Wolves', price: '+300' },
      ].slice(0, isParlay ? 2 : 1)
      return {
        betType: isParlay ? 'Parlay' : 'Single',
        price: isParlay ? '+900' : '+150',
        totalStake: 10,
        winOrLoseAmount: isParlay ? 0 : 25,
        placedTime: at,
        betParts: legs.map((leg, part) => ({
          id: n * 10 + part,
          betId: firstId + n,
          settlementStatus: 'Lost',
          ...leg,
        })),
      }
    },
  },
  'transactions/bonus': {
    count: 8,
    make: (n, at) => ({
      createdDate: at,
      amount: turn(n, 25, -5),
      gameRoundStepId: `step-${400 + n}`,
      transactionReason: turn(n, 'Bonus granted', 'Bonus played'),
    }),
  },
  'transactions/payment': {
    count: 250,
    make: (n, at) => ({
      createdDate: at,
      processedDate: at + hour / 12,
      paymentType: turn(n, 'Deposit', 'Deposit', 'Withdrawal'),
      amount: turn(n, 20, 50, -60),
      paymentProvider: 'Card gateway',
      paymentMethod: 'VISA',
      externalTransactionId: `pay-${9000 - n}`,
      status: 'Completed',
    }),
  },
  'customer/activity': {
    count: 8,
    make: (n, at) => ({
      createdDate: at,
      type: turn(n, 'Login', 'Logout'),
      notes: turn(n, 'Mobile app', 'By the customer'),
      ip: ip(n),
    }),
  },
  'customer/sessions': {
    count: 8,
    // The balances chain: session `n` opens with what the older session `n + 1` closed with, so
    // session 0 opens at 120 and session 1 closed at 105 + 15 = 120.
    make: (n, at) => ({
      startDate: at,
      endDate: at + hour / 2,
      reason: turn(n, 'Logout', 'Inactivity'),
      status: 'Closed',
      sessionId: `old-${700 - n}`,
      openingBalance: 120 + n * 15,
      closingBalance: 105 + n * 15,
      ip: ip(n),
    }),
  },
  'customer/session-statistics': {
    count: 1,
    make: () => ({ totalDeposits: 5_860, totalWithdrawn: 4_980, totalBetsAmount: 9_420.5, amountWon: 8_765.25 }),
  },
  'game-rounds': {
    count: 10,
    make: (n, at) => ({
      createdDate: at,
      completedTime: at + 20_000,
      status: 'Completed',
      allBets: 2,
      allWins: turn(n, 0, 0, 5.5),
      provider: 'House games',
      product: 'Casino',
      betSlipType: 'Single',
      gameName: 'Golden Harbor',
    }),
  },
} satisfies Record<string, Kind>

/**
 * `satisfies` checks the entries but keeps their literal keys, so this is a union of the paths and
 * not just `string`.
 */
export type OldKind = keyof typeof oldKinds

const firstId = 500_001
/** Short enough for the period that the screens open with. */
const span = 25 * 24 * hour

/** The records of a kind, newest first. */
export function oldRecords(kind: OldKind, until: number, from: number, to: number) {
  const { count, make }: Kind = oldKinds[kind]
  // Twelve records lie 600 / 12 = 50 hours apart, the newest 24 hours before `until`. Numbering
  // comes before filtering, so a narrower range does not change a record's id or content.
  return Array.from({ length: count }, (_, n) => ({ n, at: until - 24 * hour - Math.round((n * span) / count) }))
    .filter(({ at }) => at >= from && at <= to)
    .map(({ n, at }) => ({ id: firstId + n, ...make(n, at) }))
}
