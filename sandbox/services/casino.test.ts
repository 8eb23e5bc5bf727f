/*
 * Checks the game list, the conditions for starting real play, how a round is paid for, and the
 * life of a game token. Rounds need a token, so the tests log in, launch game 7001 and pass the
 * token from the returned address to `play`. The sandbox is shared, and accounts keep what earlier
 * tests did to them.
 */
import { sandboxForTests } from '@sandbox/test/client'
import { buildCatalogue } from '@sandbox/world/casino/catalogue'
import { readCatalogue } from '@/core/wire/wireCasino'

let sandbox: Awaited<ReturnType<typeof sandboxForTests>>
beforeAll(async () => void (sandbox = await sandboxForTests()))
afterAll(() => sandbox.close())
// One test switches this on; left on, it would make later launches end in GEOLOCATION_ERROR.
beforeEach(() => void (sandbox.world.location.required = false))

async function launch(username: string) {
  const { sessionToken } = await sandbox.login(username)
  const reply = await sandbox.ask('/pariplay/launch/start?extGameId=7001&demo=false', { headers: { sessionToken } })
  // A refused launch has no `url`, so `token` is then undefined and `refusal` holds the reason.
  return { refusal: reply.errType, token: reply.url && new URL(reply.url).searchParams.get('JSESSIONID') }
}

const play = (token: string, round: object = {}, id = '7001') =>
  sandbox.post(`/games/rounds/${id}`, { token, stake: 100, big: true, ...round })

test('the app can read every game, and no two share a name', async () => {
  expect(readCatalogue(await sandbox.ask('/core/casino/games'))?.games).toHaveLength(300)
  // More names than the 300 games served, so that the names stay unique if the list grows.
  expect(new Set(buildCatalogue(2000).map(({ name }) => name)).size).toBe(2000)
})

test('real play needs an approved location and no time-out', async () => {
  expect((await launch('timeout')).refusal).toBe('SELF_LIMIT_TIMEOUT')
  sandbox.world.location.required = true
  expect((await launch('alex')).refusal).toBe('GEOLOCATION_ERROR')
})

test('cash pays first, then the games bonus, whose wins stay bonus money', async () => {
  // The 200 stake exceeds the 150 in cash, so the bonus pays all of it: 1,000 - 200 = 800, and its
  // win of 150,000 goes to the bonus winnings. The 100 stake fits in cash: 150 - 100 + 150,000 =
  // 150,050, all withdrawable.
  const alex = sandbox.world.accounts.find('alex')!
  Object.assign(alex, { wallets: { CASH: 150, GAMES_BONUS: 1000 }, withdrawable: 150 })
  const { token } = await launch('alex')
  await play(token, { stake: 200 })
  await play(token)
  expect(alex.wallets).toEqual({ CASH: 150_050, GAMES_BONUS: 800, GAMES_BONUS_WINNINGS: 150_000 })
  expect(alex.withdrawable).toBe(150_050)
})

test.each([
  ['without funds', 'empty', {}, '7001', 'INSUFFICIENT_FUNDS'],
  ['above the own limit', 'limits', { stake: 1000 }, '7001', 'SELF_STAKE_LIMIT'],
  ['with a negative stake', 'sam', { stake: -100 }, '7001', 'BAD_REQUEST'],
  ["with another game's token", 'sam', {}, '7003', 'NOT_LOGGED_IN'],
])('a round %s moves nothing', async (_, username, round, id, code) => {
  const { movements } = sandbox.world.accounts.find(username)!
  const before = movements.length
  const reply = await play((await launch(username)).token, round, id)
  // Refusals come in two shapes, `errType` or `Error.code`, depending on the helper that made
  // them.
  expect([reply.errType ?? reply.Error.code, movements.length]).toEqual([code, before])
})

test("a game's token ends with the session", async () => {
  const { token } = await launch('jo')
  sandbox.world.accounts.endAll(sandbox.world.accounts.find('jo')!, 'LOGOUT')
  expect((await play(token)).errType).toBe('NOT_LOGGED_IN')
})
