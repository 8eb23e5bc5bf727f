/*
 * Runs a user's bonuses through claim, cancel and expiry against one sandbox that all the tests
 * share. The order of the tests matters: the first claims FREE10, the second cancels that claim,
 * and the last moves the shared clock forward a week. Each request goes through `ask` with the
 * current session token, and the results are read both from the reply's lists and directly from
 * the free-bet wallet in the sandbox's world.
 */
import { sandboxForTests } from '@sandbox/test/client'
import { bet, liveEvents, pick, slipOf } from '@sandbox/test/slip'

let sandbox: Awaited<ReturnType<typeof sandboxForTests>>
let sessionToken: string
beforeAll(async () => {
  sandbox = await sandboxForTests({ clock: { fixed: Date.now() } })
  sandbox.world.location.required = false
  sandbox.world.bets.inPlayPause = 0
  sessionToken = (await sandbox.login('alex')).sessionToken
})
afterAll(() => sandbox.close())

/**
 * Reads `sessionToken` at the time of each call, so a later login takes effect here without
 * further changes.
 */
const ask = (request: string, bonusCode = '') => sandbox.form(request, { sessionToken, bonusCode })
/**
 * `list` is the first part of a reply field: 'active' reads `TotalResult.activeEntitlements`.
 */
const codesOf = ({ TotalResult }: Awaited<ReturnType<typeof ask>>, list: string): string[] =>
  TotalResult[`${list}Entitlements`].map(({ bonus }: { bonus: { bonusCode: string } }) => bonus.bonusCode)
const freeBets = () => sandbox.world.accounts.find('alex')?.wallets.FREEBET

test('an offer becomes active by its code, once; deposit bonuses wait for a deposit', async () => {
  expect(codesOf(await ask('getBonusEntitlements'), 'available')).toContain('FREE10')
  const claimed = await ask('saveAccountEntitlement', 'FREE10')
  expect([codesOf(claimed, 'active').includes('FREE10'), codesOf(claimed, 'available').includes('FREE10')]).toEqual([
    true,
    false,
  ])
  expect(freeBets()).toBe(3_000)
  // FREE10 fails here because it was claimed just above. `__proto__` checks that a property name
  // every plain object inherits is not taken for a code.
  for (const code of ['FREE10', 'DEPOSIT100', 'USED5', 'NOTHING', '__proto__'])
    expect(await ask('saveAccountEntitlement', code)).toHaveProperty('Error.code', 'BONUS_NOT_CLAIMABLE')
})

test('a bonus can be cancelled, but not while an in-play bet uses it', async () => {
  expect(codesOf(await ask('voidAccountEntitlement', 'FREE10'), 'historic')).toContain('FREE10')
  // The claim had brought the wallet to 3,000, so cancelling FREE10 takes back 1,000.
  expect(freeBets()).toBe(2_000)
  expect(await ask('voidAccountEntitlement', 'FREE10')).toHaveProperty('Error.code', 'BONUS_NOT_FOUND')

  const alex = sandbox.world.accounts.find('alex')
  const accountBonusId = alex?.entitlements.find(({ bonus }) => bonus.bonusCode === 'FREE15')?.accountBonusId
  const game = liveEvents(sandbox.world.sports).find(
    ({ competition, record }) => competition.rules.code === 'TENNIS' && !record.suspended,
  )
  // If neither pick reaches this price the slip has no selection, and the ACCEPTED check below
  // fails.
  const selection = [pick(game, 'ML'), pick(game, 'ML', 1)].find(({ record }) => record.price >= 1_500_000)
  const slip = slipOf([bet(selection ? [selection] : [], 0, { accountBonusId: accountBonusId ?? 0 })])
  const { PlaceBetsResponse } = await sandbox.post('/bets-api/place', slip, { sessionToken })
  expect(PlaceBetsResponse.betPlacementResult[0].status).toBe('ACCEPTED')
  expect(await ask('voidAccountEntitlement', 'FREE15')).toHaveProperty('Error.code', 'BONUS_IN_USE')
})

test('a bonus expires on its expiry date', async () => {
  sandbox.world.clock.advance(7 * 24 * 60 * 60_000)
  sessionToken = (await sandbox.login('alex')).sessionToken
  const reply = await ask('getBonusEntitlements')
  expect([codesOf(reply, 'active'), codesOf(reply, 'historic').includes('PRO5'), freeBets()]).toEqual([[], true, 0])
})
