/*
 * Runs both clients against a real sandbox server on a local port instead of faked replies. The
 * single test walks through one customer's visit in order: public data, a refused login, a
 * successful one, reads with the session, and a read after logout. Each step relies on the
 * customer state that the previous one left.
 */
import type { Sandbox } from '@sandbox/server'
import { startTestSandbox } from '@sandbox/test/startTestSandbox'
import { buildSettings } from '@/brand/buildSettings'
import { refusalOf } from '@/core/errors'
import { setCustomer } from '@/core/test/setCustomer'
import { apiService } from './apiService'
import { priceLadder } from './priceLadder'
import { SegmentStore } from './segmentStore'
import { sportsbookApi } from './sportsbookApi'

let sandbox: Sandbox

beforeAll(async () => {
  sandbox = await startTestSandbox()
  // The port is known only once the server has started, so the address is replaced afterwards.
  jest.replaceProperty(buildSettings, 'sandbox', `localhost:${sandbox.port}`)
})

afterAll(async () => {
  setCustomer()
  await sandbox.close()
  jest.restoreAllMocks()
})

const logIn = (password: string) => sportsbookApi.login('alex', password, '', '', 'device', undefined)

test('the sandbox and both clients agree on the protocol', async () => {
  const segment = new SegmentStore()
  await Promise.all([priceLadder.load(), segment.fetch()])
  expect(priceLadder.getOddsByIndex(0)?.decimal).toBeGreaterThan(1)
  expect(segment.brandCode).toBe('VELMORA')

  // The refusal is caught as a value so that its code and placeholders can be examined.
  const wrong: unknown = await logIn('wrong').catch((refusal: unknown) => refusal)
  expect(refusalOf(wrong)).toMatchObject({ code: 'INVALID_CREDENTIALS', placeholders: [{ name: 'remainingAttempts' }] })

  const { Login } = await logIn('Sandbox123')
  // Logging in does not set the customer here; without this step the next reads would have no
  // token.
  setCustomer({ accountId: String(Login?.accountId), ...(Login && { token: Login.sessionToken }) })
  expect((await sportsbookApi.getBalance()).AccountBalance?.currency).toBe('USD')
  expect((await apiService.getRegistrationStatus()).registrationStatus).toBe('COMPLETED')

  setCustomer()
  const missing: unknown = await sportsbookApi.getBalance().catch((refusal: unknown) => refusal)
  expect(refusalOf(missing).code).toBe('NOT_LOGGED_IN')
})
