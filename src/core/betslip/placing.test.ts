import { core } from '@/core'
import type { PlaceRequest } from '@/core/bets/placeRequest'
import { startCore } from '@/core/test/fakeBackend'
import { offer, press } from '@/core/test/slip'

const { betslip, config } = core

type Answer = { status?: number; reply: unknown } | 'nothing'

/** The operator's answers to come, and what it was sent. */
let answers: Answer[] = []
let sent: { path: string; headers: Record<string, string>; text: string }[] = []
const stored = new Map<string, string>()
const told = jest.fn()

const results = (...list: object[]) => ({ reply: { PlaceBetsResponse: { betPlacementResult: list } } })
const accepted = { status: 'ACCEPTED', betId: 1 }
const rejected = (rejectionReason: string, limitedStake?: number) => ({
  status: 'REJECTED',
  rejectionReason,
  limitedStake,
})
const bodies = () => sent.map(({ text }) => JSON.parse(text) as PlaceRequest)

beforeAll(async () => {
  await startCore()
  globalThis.fetch = (async (address: string, { headers, body }: { headers: Record<string, string>; body: string }) => {
    sent.push({ path: address.replace(/^.*:4000/, ''), headers, text: body })
    const answer = answers.shift() ?? 'nothing'
    if (answer === 'nothing') throw new TypeError('no network')
    const { status = 200, reply } = answer
    return { ok: status < 300, status, text: async () => JSON.stringify(reply) }
  }) as unknown as typeof fetch
  core.storage.storage = {
    getItem: async (key) => stored.get(key) ?? null,
    setItem: async (key, text) => void stored.set(key, text),
    removeItem: async (key) => void stored.delete(key),
  }
  config.session = 'token'
  config.accountId = '1001'
})

beforeEach(() => {
  for (const id of [1, 2, 3]) offer(id)
  betslip.clear()
  betslip.clearErrors()
  press(1, 2)
  Object.assign(betslip, { onPlaceBetCallback: told, beforePlaceBet: undefined, geolocationDetails: 'near' })
  ;[answers, sent] = [[], []]
  told.mockReset()
})

test('a look-up of the location that begins after the press delays the bet and does not swallow it', async () => {
  answers = [results(accepted)]
  betslip.betslip.singles[0]?.onStakeChange('5')
  betslip.beforePlaceBet = async () => {
    betslip.isGeoUpdateInProgress = true
    return ''
  }
  const placed = betslip.placebet()
  for (let turn = 0; turn < 20; turn++) await Promise.resolve()
  expect(sent).toHaveLength(0)
  betslip.isGeoUpdateInProgress = false
  await placed
  expect(sent).toHaveLength(1)
})

const stakes = () => [...betslip.betslip.singles, betslip.betslip.parlay].map((bet) => bet?.stake)

test('everything staked goes out in one body, and what was placed is off the slip', async () => {
  const cleared = jest.fn()
  const taken = results(accepted, accepted)
  answers = [taken]
  Object.assign(betslip, {
    onClearAllCallback: cleared,
    onPlaceBetCallback: (...args: unknown[]) => (told(...args), betslip.clear()),
  })
  betslip.copiedBet = { referredBetId: 77 }
  betslip.betslip.singles[1]?.onStakeChange('5')
  betslip.betslip.parlay?.onStakeChange('2.5')
  const first = betslip.placebet()
  expect(betslip.placebetStatus).toBe('PLACING')
  await Promise.all([first, betslip.placebet()])

  expect(sent).toHaveLength(1)
  expect(sent[0]).toMatchObject({ path: '/bets-api/place?locale=en-us', headers: { sessionToken: 'token' } })
  expect(bodies()[0]).toMatchObject({
    accountId: 1001,
    channelId: 6,
    acceptPriceChange: false,
    geolocationDetails: 'near',
    bets: {
      bet: [
        { type: 'SINGLE', stake: { amount: '5.00', currency: 'USD' }, parts: { betPart: [{ selectionId: '2' }] } },
        { type: 'MULTIPLE', stake: { amount: '2.50' }, referredBetId: 77 },
      ],
    },
  })
  expect(told.mock.calls).toEqual([['SUCCESS', taken.reply]])
  expect([betslip.selections.size, cleared.mock.calls.length, betslip.placeBetInProgress]).toEqual([0, 1, false])
  expect(stored.size).toBe(0)
})

test('of a mixed reply the rejected bet stays, with its stake and reason', async () => {
  press(3)
  const removed = jest.fn()
  answers = [results(rejected('STAKE_LIMIT', 2), accepted)]
  Object.assign(betslip, { onSelectionRemovedCallback: removed, onPlaceBetCallback: betslip.clear })
  const [one, other] = betslip.betslip.singles
  one?.onStakeChange('5')
  other?.onStakeChange('5')
  await betslip.placebet()
  expect([[...betslip.selections.keys()], removed.mock.calls.flat()]).toEqual([['1'], ['2', '3']])
  expect([one?.stake, one?.rejectionReason, one?.limitedStake]).toEqual(['5', 'betslip.error.stake_limit', 2])
  expect(betslip.rejectionReason).toBe('betslip.error.stake_limit')
  one?.onStakeChange('2')
  expect([one?.rejectionReason, betslip.rejectionReason, betslip.betslip.singles]).toEqual(['', '', [one]])
})

test('an accepted bet loses its stake even when its legs stay for a rejected one', async () => {
  answers = [results(accepted, rejected('MULTIPLES_VALIDATION'))]
  betslip.betslip.singles[0]?.onStakeChange('5')
  betslip.betslip.parlay?.onStakeChange('6')
  betslip.onPlaceBetCallback = betslip.clear
  await betslip.placebet()
  expect(stakes()).toEqual(['', '', '6'])
})

test.each<[string, Answer]>([
  ['no answer', 'nothing'],
  ["a gateway's page", { status: 502, reply: undefined }],
  ['a failure of the server', { status: 500, reply: { Error: { code: 'INTERNAL_SERVER_ERROR' } } }],
  ['a reply without results', { reply: {} }],
])('%s: the result is unknown, and the same bets go out with the same body', async (_, answer) => {
  answers = [answer, results(accepted)]
  betslip.betslip.singles[0]?.onStakeChange('5')
  await betslip.placebet()
  expect([told.mock.calls, betslip.warningMessage, stakes()]).toEqual([
    [['UNKNOWN', undefined]],
    'betslip.error.timeout',
    ['5', '', ''],
  ])
  await jest.advanceTimersByTimeAsync(60_000)
  offer(1, { price: 2_100_000 })
  betslip.acceptOddsChanges = true
  await betslip.placebet()
  betslip.acceptOddsChanges = false
  expect(sent[1]?.text).toBe(sent[0]?.text)
  expect([told.mock.lastCall?.[0], betslip.warningMessage, stored.size]).toEqual(['SUCCESS', '', 0])
})

describe('after a bet without an answer', () => {
  const reqIds = () => bodies().map(({ reqId }) => reqId)
  const statuses = () => told.mock.calls.map(([status]) => status)

  beforeEach(async () => {
    answers = ['nothing']
    betslip.betslip.singles[0]?.onStakeChange('5')
    await betslip.placebet()
    await jest.advanceTimersByTimeAsync(1000)
  })

  test('the same selection with another stake is bet on only when the customer insists', async () => {
    answers = [results(accepted), results(accepted)]
    betslip.betslip.singles[0]?.onStakeChange('6')
    await betslip.placebet()
    expect([sent.length, statuses()]).toEqual([1, ['UNKNOWN', 'UNKNOWN']])
    await betslip.placebet()
    betslip.betslip.singles[0]?.onStakeChange('5')
    await betslip.placebet()
    const [first, second, third] = reqIds()
    expect([second === first, third === first]).toEqual([false, true])
  })

  test('bets that came on the slip later wait until that one is clear', async () => {
    answers = [results(accepted), results(accepted)]
    betslip.onPlaceBetCallback = betslip.clear
    betslip.betslip.singles[1]?.onStakeChange('7')
    await betslip.placebet()
    expect([sent[1]?.text === sent[0]?.text, [...betslip.selections.keys()], stakes()[0]]).toEqual([true, ['2'], '7'])
    await betslip.placebet()
    expect(bodies()[2]?.bets.bet.map(({ stake }) => stake.amount)).toEqual(['7.00'])
    expect(stored.size).toBe(0)
  })

  test('a session that has ended says nothing of it', async () => {
    answers = [{ reply: { Error: { code: 'NOT_LOGGED_IN' } } }, results(accepted)]
    await betslip.placebet()
    expect([statuses(), betslip.rejectionReason]).toEqual([['UNKNOWN', 'REJECTED'], 'betslip.session_ended'])
    await betslip.placebet()
    expect([new Set(reqIds()).size, stored.size]).toEqual([1, 0])
  })
})

test('a bonus that the bet without an answer has used up makes no other bet of it', async () => {
  const oddsBoost = { boostPercentage: 20, betTypes: ['SINGLE'] }
  core.bonuses.update([{ accountBonusId: 9, accountBonusState: 'ACTIVE', bonus: { oddsBoost } }])
  answers = ['nothing', results(accepted)]
  const [single] = betslip.betslip.singles
  single?.onStakeChange('5')
  single?.onBonusSelect(9)
  await betslip.placebet()
  core.bonuses.update([])
  await betslip.placebet()
  expect(sent[1]?.text).toBe(sent[0]?.text)
  expect([bodies()[0]?.bets.bet[0], stored.size]).toEqual([expect.objectContaining({ accountBonusId: 9 }), 0])
})

test('who has logged out before the answer hears of it after the next login', async () => {
  const late = {
    get reply() {
      Object.assign(config, { session: '', accountId: '' })
      return results(accepted).reply
    },
  }
  answers = [late, results(accepted)]
  betslip.betslip.singles[0]?.onStakeChange('5')
  await betslip.placebet()
  expect([told.mock.calls, stakes()[0], betslip.placeBetInProgress]).toEqual([[], '5', false])
  Object.assign(config, { session: 'token', accountId: '1001' })
  await jest.advanceTimersByTimeAsync(10)
  expect(told.mock.calls).toEqual([['UNKNOWN', undefined]])
  await betslip.placebet()
  expect([sent[1]?.text === sent[0]?.text, told.mock.lastCall?.[0], stored.size]).toEqual([true, 'SUCCESS', 0])
})

test('once the operator has forgotten a body, the customer is told again before anything is sent', async () => {
  answers = ['nothing', results(accepted)]
  betslip.betslip.singles[0]?.onStakeChange('5')
  await betslip.placebet()
  await jest.advanceTimersByTimeAsync(10 * 60_000)
  await betslip.placebet()
  expect([sent.length, told.mock.calls.map(([status]) => status)]).toEqual([1, ['UNKNOWN', 'UNKNOWN']])
  await betslip.placebet()
  const [first, second] = bodies().map(({ reqId }) => reqId)
  expect([second === first, stored.size]).toEqual([false, 0])
})

test('a refusal of the whole request places nothing', async () => {
  const reply = { Error: { code: 'NOT_LOGGED_IN' } }
  answers = [{ reply }]
  betslip.betslip.singles[0]?.onStakeChange('5')
  await betslip.placebet()
  expect([told.mock.calls, betslip.rejectionReason, stakes()[0], stored.size]).toEqual([
    [['REJECTED', reply]],
    'betslip.session_ended',
    '5',
    0,
  ])
  config.session = 'a new token'
  expect([betslip.rejectionReason, betslip.betslip.singles[0]?.rejectionReason]).toEqual(['', ''])
})

test('what the operator says about the location is shown; missing documents open the upload', async () => {
  const response = {
    betPlacementResult: [rejected('GEOCOMPLY_REJECTED')],
    geolocationFailureDetails: 'Turn off the VPN',
  }
  answers = [{ reply: { PlaceBetsResponse: response } }, results(rejected('NO_VALID_DOCUMENT'))]
  betslip.betslip.singles[0]?.onStakeChange('5')
  await betslip.placebet()
  expect([betslip.rejectionReason, core.kyc.isOpenUploadModal]).toEqual(['Turn off the VPN', false])
  await betslip.placebet()
  expect(core.kyc.isOpenUploadModal).toBe(true)
})

describe("the app's own checks", () => {
  test('a text stops the bet', async () => {
    betslip.beforePlaceBet = async () => 'You are taking a time-out'
    betslip.betslip.singles[0]?.onStakeChange('5')
    await betslip.placebet()
    expect([sent.length, betslip.rejectionReason, betslip.placebetStatus]).toEqual([
      0,
      'You are taking a time-out',
      'PLACE_BET',
    ])
  })

  test.each<[string, () => void]>([
    ['a stake', () => betslip.betslip.singles[0]?.onStakeChange('50')],
    ['a price', () => void offer(1, { price: 1_500_000 })],
    ['the session', () => (config.session = '')],
  ])('%s that changes meanwhile is not bet on', async (_, change) => {
    betslip.beforePlaceBet = async () => (change(), '')
    betslip.betslip.singles[0]?.onStakeChange('5')
    await betslip.placebet()
    expect([sent.length, betslip.placeBetInProgress]).toEqual([0, false])
    config.session = 'token'
  })

  test('a check that fails places nothing', async () => {
    jest.spyOn(console, 'warn').mockImplementationOnce(() => undefined)
    betslip.beforePlaceBet = () => Promise.reject(new Error('no location'))
    betslip.betslip.singles[0]?.onStakeChange('5')
    await betslip.placebet()
    expect([sent.length, betslip.rejectionReason]).toEqual([0, 'betslip.error.betslip_failure'])
  })
})

test('the highest stake comes from the operator', async () => {
  const [single] = betslip.betslip.singles
  answers = [{ reply: { Double: 250 } }, { reply: { Double: 0 } }, { reply: { Error: { code: 'X' } } }]
  jest.spyOn(console, 'warn').mockImplementationOnce(() => undefined)
  for (let ask = 0; ask < 3; ask += 1) if (single) await betslip.setMaxAllowedStake(single)
  expect([single?.stake, betslip.warningMessage]).toEqual(['250.00', 'betslip.error.betslip_failure'])
  const form = new URLSearchParams(sent[0]?.text)
  expect([sent[0]?.path, form.get('sessionToken')]).toEqual(['/sportsbook/v1/api/getMaxAllowedBetStake', 'token'])
  expect(JSON.parse(form.get('bets') ?? '')).toMatchObject({
    PlaceBetsRequest: { bets: { bet: [{ type: 'SINGLE', stake: { amount: '1.00' } }] } },
  })
})

test('a bet without an answer outlives a restart, without the proof of the location', async () => {
  answers = ['nothing']
  betslip.betslip.singles[0]?.onStakeChange('5')
  await betslip.placebet()
  const [body] = bodies()
  const left = [...stored.values()]
  expect(left.join()).not.toContain('near')
  for (const [key, text] of stored) stored.set(key, JSON.stringify([{ reqId: 1, bets: [] }, ...JSON.parse(text)]))

  // Nobody answers the second core's requests for the sports tree.
  const warn = jest.spyOn(console, 'warn').mockImplementation(() => undefined)
  await jest.isolateModulesAsync(async () => {
    const { core: anew } = await import('@/core')
    const { press: pressAnew, offer: offerAnew } = await import('@/core/test/slip')
    await anew.init({ ...(await import('@/core/test/fakeBackend')).options })
    anew.betslip.onPlaceBetCallback = told.mockReset()
    anew.storage.storage = core.storage.storage
    anew.config.session = 'another token'
    anew.config.accountId = '1001'
    await jest.advanceTimersByTimeAsync(10)
    expect([told.mock.calls, anew.betslip.warningMessage]).toEqual([[['UNKNOWN', undefined]], 'betslip.error.timeout'])

    offerAnew(1)
    pressAnew(1)
    anew.betslip.betslip.singles[0]?.onStakeChange('5')
    ;[answers, sent] = [[results(accepted)], []]
    await anew.betslip.placebet()
    expect(bodies()[0]).toEqual({ ...body, geolocationDetails: '' })
    anew.ticker.run(false)
  })
  warn.mockRestore()
  expect(stored.size).toBe(0)
})
