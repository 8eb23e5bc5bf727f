/*
 * Plays each advertised offer through as a new customer and compares the wallets with what the
 * offer promises. For each code the test makes a newcomer, runs the function of that code in
 * `promises`, which acts and returns the expected cents, and then checks the account. It also adds
 * up the movements of every wallet, so balance and statement can't differ unnoticed. An advertised
 * code without an entry in `promises` fails the test.
 */
import { sandboxForTests } from '@sandbox/test/client'
import { bet, comingEvents, pick, slipOf } from '@sandbox/test/slip'
import { demoPassword } from '@sandbox/world/accounts/accountRows'
import { advertisedCodes } from '@sandbox/world/accounts/bonuses'
import { depositMethods } from '@sandbox/world/payments/methods'

let sandbox: Awaited<ReturnType<typeof sandboxForTests>>
beforeAll(async () => {
  sandbox = await sandboxForTests()
  // Lets the bets below be placed without a proof of location.
  sandbox.world.location.required = false
})
afterAll(() => sandbox.close())

/** Somebody who has just registered, and holds $100 of their own. */
async function newcomer() {
  const { world } = sandbox
  // The number of accounts makes the name unique as long as accounts are only added.
  const account = world.accounts.create(`newcomer${world.accounts.all.length}`, demoPassword)
  Object.assign(account.registration, { registrationStatus: 'COMPLETED', registrationStep: 'FINISHED' })
  account.termsAccepted = true
  // Wallets are set in dollars here but compared in cents later, so this is 10,000. The closing
  // check needs a movement for this money too.
  await sandbox.control('account', { username: account.username, set: { wallets: { CASH: 100 } } })
  const { sessionToken } = await sandbox.login(account.username)
  const games = comingEvents(world.sports, 'AMERICAN_FOOTBALL').filter(({ record }) => !record.outright)
  // The growing number of accounts spreads the newcomers over the games.
  const selection = pick(games[world.accounts.all.length % games.length], 'ML')
  // This price pays evens: a winning stake of $4 adds $4.
  selection.record.price = 2_000_000
  return {
    account,
    claim: (bonusCode: string) => sandbox.form('saveAccountEntitlement', { sessionToken, bonusCode }),
    deposit(dollars: number, bonusCode: string) {
      const method = depositMethods.find(({ code }) => code === 'SKRILL')!
      const { deposits } = world.payments
      const order = { method, cents: dollars * 100, bonusCode, saved: undefined, fields: {}, requestId: '' }
      // Opens the deposit and pays it at once. A refusal comes out of this call as an exception.
      deposits.decide(deposits.open(account, order), 'pay')
    },
    /** Bets at evens, and wins. */
    async win(stake: number, code = '') {
      // Without a matching entitlement the id is undefined and is left out of the bet.
      const { accountBonusId } = account.entitlements.find(({ bonus }) => bonus.bonusCode === code) ?? {}
      const slip = slipOf([bet([selection], stake, { ...(accountBonusId && { accountBonusId }) })])
      const { PlaceBetsResponse } = await sandbox.post('/bets-api/place', slip, { sessionToken })
      const [{ status, betId }] = PlaceBetsResponse.betPlacementResult
      expect(status).toBe('ACCEPTED')
      await sandbox.control('settle', { betId, result: 'WIN' })
    },
    spin(times: number) {
      const { casino, accounts } = world
      const game = casino.games.find(({ name }) => name === 'Copper Canyon')!
      const session = accounts.sessionOf(sessionToken)!
      const rounds = Array.from({ length: times }, () => casino.play({ session, game }, 100, false))
      // A round without a win member counts as 0.
      return rounds.reduce((sum, round) => sum + ('win' in round ? round.win : 0), 0)
    },
  }
}

type Newcomer = Awaited<ReturnType<typeof newcomer>>

/** What the text of each offer promises, in cents by wallet. */
const promises: Record<string, (customer: Newcomer) => Promise<object>> = {
  // The first $4 isn't enough, and the next $6 makes $10 in all. Cash grows by both winnings:
  // 10,000 + 400 + 600.
  async BET10({ win, account }) {
    await win(4)
    expect(account.wallets.FREEBET).toBeUndefined()
    await win(6)
    return { CASH: 11_000, FREEBET: 5_000 }
  },
  // The bonus is half of the $60. The second deposit is refused and must leave the cash at 16,000.
  async WELCOME50({ deposit, account }) {
    deposit(60, 'WELCOME50')
    expect(() => deposit(60, 'WELCOME50')).toThrow('Refused')
    expect(account.registration.madeFirstDeposit).toBe(true)
    return { CASH: 16_000, BONUS_DEPOSIT: 3_000 }
  },
  // Here the bonus equals the whole deposit.
  async DEPOSIT100({ deposit }) {
    deposit(60, 'DEPOSIT100')
    return { CASH: 16_000, BONUS_DEPOSIT: 6_000 }
  },
  // The free bet carries the stake, so the slip has 0 of the customer's own. The $10 won is cash,
  // and the bonus wallet stays, at 0.
  async FREE10({ claim, win }) {
    await claim('FREE10')
    await win(0, 'FREE10')
    return { CASH: 11_000, FREEBET: 0 }
  },
  // $50 at evens wins $50, and a tenth more makes $55: 10,000 + 5,500.
  async BOOST10({ claim, win }) {
    await claim('BOOST10')
    await win(50, 'BOOST10')
    return { CASH: 15_500 }
  },
  // The 25 spins cost nothing and the next one costs 100 cents. Wins vary, so the expected sum is
  // built from the rounds.
  async SPIN25({ claim, spin }) {
    await claim('SPIN25')
    const won = spin(25)
    const more = spin(1)
    return { CASH: 10_000 + won + more - 100 }
  },
  async CASINO50({ deposit }) {
    deposit(60, 'CASINO50')
    return { CASH: 16_000, GAMES_BONUS_DEPOSIT: 3_000 }
  },
}

test.each(advertisedCodes)('a new customer gets what the offer %s says, and the statement agrees', async (code) => {
  const customer = await newcomer()
  const promised = await promises[code]!(customer)
  const { wallets, movements } = customer.account
  expect(wallets).toMatchObject(promised)
  // Covers all wallets of the account, including those the promise doesn't mention.
  for (const [fundType, cents] of Object.entries(wallets))
    expect(
      movements.filter((each) => each.fundType === fundType).reduce((sum, movement) => sum + movement.cents, 0),
    ).toBe(cents)
})
