/*
 * Tests the location check from outside, through the requests a client would send. The tests share
 * one sandbox and move its clock by hand, so expiry needs no waiting. The clock isn't set back, so
 * each test logs in its own customer and measures from the present time.
 */
import { sandboxForTests } from '@sandbox/test/client'
import { proofOf } from '@sandbox/test/proof'

let sandbox: Awaited<ReturnType<typeof sandboxForTests>>
beforeAll(async () => {
  sandbox = await sandboxForTests()
})
afterAll(() => sandbox.close())

/**
 * Logs in and returns helpers bound to that session.
 */
async function customer(username: string) {
  const login = await sandbox.login(username)
  const { sessionToken } = login
  const fetchLicence = async () => (await sandbox.ask('/sportsbook/api/public/geocomply/license')).license as string
  const check = async (changes: object = {}) => {
    // Every check gets a new licence, so a refusal comes from the changes passed in and not from
    // an old licence.
    const license = await fetchLicence()
    const geocomplyResponse = proofOf(login as Parameters<typeof proofOf>[0], license, changes)
    return sandbox.post('/sportsbook/api/accounts/geocomply/check', { geocomplyResponse }, { sessionToken })
  }
  const keepAlive = () => sandbox.ask(`/sportsbook/v1/api/keepAlive?sessionToken=${sessionToken}`)
  return { check, keepAlive, fetchLicence }
}

test('only a fresh proof for this session from inside the state is approved', async () => {
  const { check, fetchLicence } = await customer('alex')
  const other = await sandbox.login('sam')
  expect(await check({ licence: 'another' })).toEqual({ reason: 'GEOCOMPLY_REJECTED' })
  expect(await check({ geoToken: other.hlxGeoToken })).toEqual({ reason: 'GEOCOMPLY_REJECTED' })
  expect(await check({ userId: '1002' })).toEqual({ reason: 'GEOCOMPLY_REJECTED' })
  const old = await fetchLicence()
  // The licence in `old` is 130 seconds old when it is used.
  sandbox.world.clock.advance(130_000)
  expect(await check({ licence: old })).toEqual({ reason: 'GEOCOMPLY_REJECTED' })
  // A place in New York City has its own reason, apart from the general rejection.
  expect(await check({ lat: 40.75, lng: -73.97 })).toEqual({ reason: 'EXCLUDED_STATE' })
  // This approval also uses up the nonce 'one', which the next check relies on.
  expect(Date.parse((await check({ nonce: 'one' })).nextLocationTime)).toBeGreaterThan(
    sandbox.world.clock.now() + 14 * 60_000,
  )
  expect(await check({ nonce: 'one' })).toEqual({ reason: 'GEOCOMPLY_REPLAY_ATTACK' })
})

test('a new check is requested when the approval has expired, and never when there was none', async () => {
  const { check, keepAlive } = await customer('jo')
  const wanted = async () => (await keepAlive()).KeepAliveResponse.forceGeoCheck
  // Before the first approval there is nothing to expire.
  expect(await wanted()).toBe(false)
  await check()
  expect(await wanted()).toBe(false)
  // Sixteen minutes outlast the approval.
  sandbox.world.clock.advance(16 * 60_000)
  expect(await wanted()).toBe(true)
  // The previous token is still accepted once, as the client may not have the new one yet.
  expect(await check()).toHaveProperty('nextLocationTime')
  expect(await wanted()).toBe(false)
})
