/*
 * Writes a past for a demo account that ends at the balances it holds now. `seedLedger` notes the
 * fixed stories, a withdrawal of surplus winnings if needed, game rounds up to the wanted size,
 * and at last the opening deposit. That deposit is calculated from the movements noted before it,
 * so a cash movement added afterwards would make the sums wrong. Story steps, rounds and deposits
 * all pass through `noteSteps`, which links and spaces them.
 */
import type { Account, FundType } from '@sandbox/world/accounts/Account'
import { note, type NewMovement } from '@sandbox/world/accounts/money'

const minute = 60_000
const day = 24 * 60 * minute

/** The movements of one deposit, withdrawal, bonus or game round. They follow each other a minute apart. */
type Steps = readonly Omit<NewMovement, 'at' | 'link'>[]

const cash = (cents: number) => ({ cents, withdrawable: cents })

/**
 * Only a completed deposit moves money. For `DEPOSIT_FAILED` the amount is replaced by zero, so
 * the given cents appear nowhere in the ledger.
 */
const deposit = (cents: number, paymentBrand: string, type = 'DEPOSIT'): Steps => [
  { type, ...cash(type === 'DEPOSIT' ? cents : 0), description: 'Deposit', info: { paymentBrand } },
]

function withdrawal(cents: number, paymentBrand: string, end: 'COMPLETED' | 'CANCELLED' | 'REJECTED'): Steps {
  const common = { description: 'Withdrawal', info: { WithdrawAdditionalInfo: { gateway: 'PAYSAFE', paymentBrand } } }
  const isPaid = end === 'COMPLETED'
  // The first step moves the money from cash to the reserve, and the last one empties the reserve.
  // For 5,000 cents, a cancelled or rejected withdrawal notes -5,000 and then 5,000 in cash, a
  // completed one -5,000 and then 0.
  return [
    { ...common, type: 'WITHDRAWAL_PENDING', ...cash(-cents), reserve: cents },
    ...(isPaid ? [{ ...common, type: 'WITHDRAWAL_APPROVED' }] : []),
    { ...common, type: `WITHDRAWAL_${end}`, ...cash(isPaid ? 0 : cents), reserve: -cents },
  ]
}

/**
 * The sign of `cents` tells an award from its end: `RELOAD20` comes with 2,000 and is cancelled
 * with -2,000, which leaves nothing of it in the bonus funds.
 */
const bonus = (type: string, bonusCode: string, cents: number, fundType: FundType = 'BONUS') => ({
  type,
  fundType,
  cents,
  description: `Bonus ${bonusCode}`,
  info: { bonusCode },
})

function gameRound(round: number, stake: number, won: number, tax = 0): Steps {
  const common = {
    description: 'Golden Harbor',
    info: { applicationType: 'CASINO' },
    game: { rgsId: 'OGS', gameId: 'golden-harbor', extPlayId: `round-${round}` },
  }
  // A lost round still gets a settlement, of zero, and a tax row appears only if there is tax.
  // Round 3 notes -200, 5,000 and -1,200, a gain of 3,600 cents.
  return [
    { ...common, type: 'STAKE', ...cash(-stake) },
    { ...common, type: 'SETTLEMENT', ...cash(won), resultType: won ? 'WIN' : 'LOSE' },
    ...(tax ? [{ ...common, type: 'TAX_ON_WINNINGS', ...cash(-tax) }] : []),
  ]
}

const selections = [{ event: 'Harbor City Gulls @ Iron Ridge Miners', sport: 'AMERICAN_FOOTBALL' }]
/**
 * The bonus bet keeps this id. The cash bet overrides it in each of its steps, so that the two
 * stay separate bets.
 */
const sportsBet = { description: 'Sports bet', betId: 69_000_001, info: { selections } }

/** Every type of transaction, besides those of the demo bets. */
const stories: readonly (readonly [daysAgo: number, steps: Steps])[] = [
  [59, deposit(20_000, 'VISA')],
  [58.9, [bonus('DEPOSIT_BONUS', 'OLD50', 5_000)]],
  [
    55,
    [
      { ...sportsBet, type: 'STAKE', fundType: 'BONUS', cents: -1_000 },
      { ...sportsBet, type: 'WINNINGS_BONUS', fundType: 'BONUS', cents: 1_000, resultType: 'WIN' },
    ],
  ],
  [
    52,
    [bonus('BONUS_EXECUTED', 'OLD50', -5_000), { ...bonus('RELEASE_BONUS', 'OLD50', 5_000, 'CASH'), ...cash(5_000) }],
  ],
  [48, withdrawal(30_000, 'VISA', 'COMPLETED')],
  [45, [bonus('DEPOSIT_BONUS', 'RELOAD20', 2_000)]],
  [44, [bonus('BONUS_CANCELLED', 'RELOAD20', -2_000)]],
  [41, [bonus('DEPOSIT_BONUS', 'WEEKEND10', 1_000)]],
  [38, [bonus('BONUS_EXPIRY', 'WEEKEND10', -1_000)]],
  [36, [bonus('FREEBET_AWARDED', 'USED5', 500, 'FREEBET')]],
  [
    35,
    [
      {
        ...bonus('FREEBET_STAKE', 'USED5', -500, 'FREEBET'),
        description: 'Freebet',
        info: { bonusCode: 'USED5', selections },
      },
    ],
  ],
  [
    33,
    [
      { ...sportsBet, betId: 69_000_002, type: 'STAKE', ...cash(-2_000), reserve: 2_000 },
      { ...sportsBet, betId: 69_000_002, type: 'SETTLEMENT', ...cash(7_000), reserve: -2_000, resultType: 'WIN' },
      { ...sportsBet, betId: 69_000_002, type: 'ODDS_BOOST_BONUS_WINNINGS', ...cash(1_000) },
    ],
  ],
  [31, withdrawal(15_000, 'PAYPAL', 'REJECTED')],
  [27, deposit(10_000, 'VISA', 'DEPOSIT_FAILED')],
  [26.9, deposit(10_000, 'PAYPAL')],
  [21, gameRound(1, 500, 0)],
  [20.99, gameRound(2, 500, 1_250)],
  [16, withdrawal(5_000, 'VISA', 'CANCELLED')],
  [12, [{ type: 'CORRECTION', ...cash(250), description: 'Correction of a settlement' }]],
  [9, [{ type: 'DEPOSIT_PENDING', description: 'OfflineDeposit', info: { paymentBrand: 'PAYNEARME' } }]],
  [6, [bonus('DEPOSIT_BONUS', 'LOYAL25', 2_500)]],
  [4, withdrawal(10_000, 'VISA', 'COMPLETED')],
  [2.6, [{ type: 'SELL_COMMISSION', ...cash(-150), description: 'Commission on a sold bet' }]],
  [2.2, gameRound(3, 200, 5_000, 1_200)],
  [1.9, [bonus('FREEBET_AWARDED', 'FREE15', 1_500, 'FREEBET')]],
  [1.2, deposit(7_500, 'VISA')],
]

function noteSteps(account: Account, at: number, steps: Steps) {
  // Read once before the loop, so all steps of a group share it. The group itself lengthens the
  // list, which gives the next one a higher number: after three steps at 60,000,010 follows
  // 60,000,013.
  const link = 60_000_000 + account.movements.length
  for (const [position, step] of steps.entries()) note(account, { ...step, link, at: at + position * minute })
}

/** Writes 60 days of history behind the account's current balances, and fills it up to `size` with game rounds. */
export function seedLedger(account: Account, now: number, size = 0) {
  // Days such as 58.9 can give a fraction of a millisecond, hence the rounding.
  for (const [daysAgo, steps] of stories) noteSteps(account, Math.round(now - daysAgo * day), steps)
  payOutWinnings(account, now)
  // Starts at 10 to stay clear of rounds 1 to 3 in the stories, and stops one short of the size to
  // leave room for the opening deposit. A size of 0 adds no rounds.
  for (let round = 10; account.movements.length < size - 1; round++) {
    // Every third round wins: three rounds cost 300 cents and return 280.
    const steps = gameRound(round, 100, round % 3 ? 0 : 280)
    // Cuts the last round where only one place is left, so the ledger reaches the size exactly, if
    // need be with a stake that has no settlement.
    noteSteps(account, now - round * 70 * minute, steps.slice(0, size - 1 - account.movements.length))
  }
  openLedger(account)
}

/**
 * The demo bets pay today's prices, so at some hours they win more than the account now holds. Going backwards, the
 * balance would then drop below zero, unless the surplus was withdrawn.
 */
function payOutWinnings(account: Account, now: number) {
  const step = 10_000
  let balance = account.withdrawable
  let lowest = balance
  // Sorted by time, as the movements were not noted in that order. Subtracting one gives the
  // balance just before it.
  for (const { withdrawable } of account.movements.toSorted((one, other) => other.at - one.at)) {
    balance -= withdrawable
    lowest = Math.min(lowest, balance)
  }
  // Rounds up to whole steps, so that the lowest earlier balance ends at 10,000 cents or more.
  // With a lowest balance of -12,500, the gap of 22,500 takes three steps: 30,000 are withdrawn,
  // and the low point rises to 17,500.
  if (lowest < step)
    noteSteps(account, now - 10 * minute, withdrawal(Math.ceil((step - lowest) / step) * step, 'VISA', 'COMPLETED'))
}

/** The first deposit is whatever the later movements need to end at today's balance. */
function openLedger(account: Account) {
  const movements = account.movements.filter(({ fundType }) => fundType === 'CASH')
  // Undoes all cash movements at once: a balance of 8,000 after movements of 5,000 and -2,000
  // needs a deposit of 5,000. Run for each part separately, since a movement may change cash and
  // the withdrawable amount differently.
  const before = (balance: number, part: 'cents' | 'withdrawable') =>
    movements.reduce((left, movement) => left - movement[part], balance)
  noteSteps(account, account.registeredAt + 30 * minute, [
    {
      type: 'DEPOSIT',
      cents: before(account.wallets.CASH ?? 0, 'cents'),
      withdrawable: before(account.withdrawable, 'withdrawable'),
      description: 'Deposit',
      info: { paymentBrand: 'VISA' },
    },
  ])
}
