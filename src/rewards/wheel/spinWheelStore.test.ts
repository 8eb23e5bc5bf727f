import type { Sandbox } from '@sandbox/server'
import { toEntitlement } from '@/rewards/bonuses/bonusInput'
import { loginStore } from '@/session/login/loginStore'
import { answerAlerts, holdAnswer, openServer, password, settled } from '@/session/test/server'
import { spinWheelStore as store } from './spinWheelStore'
import { finalAngle, shuffledSlices } from './wheelGeometry'

jest.mock('@/platform/secureStorage')
jest.mock('@/platform/devWarn')

let sandbox: Sandbox

beforeAll(async () => {
  sandbox = await openServer()
  await loginStore.login('alex', password)
  await settled()
  answerAlerts()
})

beforeEach(() => {
  store.clearAllData()
  account().wallets.REWARD = 500
  sandbox.world.wheel.forcedReward = 'FREE_BET'
})

afterAll(async () => {
  loginStore.logout()
  await settled()
  await sandbox.close()
})

const account = () => sandbox.world.accounts.find('alex')!

/** Copies one of the account's open bets, and loads the wheel of the copy. */
async function betWithWheel(type = 'MULTIPLE', owner = account()): Promise<number> {
  const { bets } = sandbox.world
  const model = bets.openOf(account()).find((bet) => bet.type === type && !bet.teaser)!
  const bet = { ...model, ...bets.newIds(), account: owner, entitlement: undefined }
  bets.add(bet)
  await store.loadWheelSections(bet.id)
  return bet.id
}

test("only the customer's own parlays have a wheel", async () => {
  const ids = [
    await betWithWheel(),
    await betWithWheel('SINGLE'),
    await betWithWheel('MULTIPLE', sandbox.world.accounts.find('sam')),
  ]
  expect(ids.map((id) => store.betWheelMap.has(id))).toEqual([true, false, false])
})

test('a bet is spun once however requests overlap, and each bet keeps its own win', async () => {
  const [first, second] = [await betWithWheel(), await betWithWheel()]
  const release = holdAnswer('spin')
  const spin = store.openModal(first)
  await store.loadWheelSections(second)
  expect([store.isLoading(first), store.isLoading(second)]).toEqual([true, false])
  await store.openModal(first)
  await release()
  await spin
  expect([store.activeBetId, account().wallets.REWARD, store.wheelSpinErrorMap.size]).toEqual([first, 400, 0])

  store.closeModal()
  sandbox.world.wheel.forcedReward = 'FREE_SPIN'
  await store.openModal(second)
  await store.openModal(first)
  store.showPopup(first)
  expect([store.popupBonus?.bonusCode, store.activeWheelSpinResult?.rewardType, account().wallets.REWARD]).toEqual([
    'FREE10',
    'FREE_SPIN',
    300,
  ])
})

test.each<[string, object, string, number]>([
  ['a refusal', { reply: { errorCode: 'MAX_USES_EXCEEDED' } }, 'MAX_USES_EXCEEDED', 500],
  ['a refusal with an unreadable code', { reply: { errType: 'NO', errorCode: {} } }, 'UNKNOWN_ERROR', 500],
  [
    'a bonus that is not on the wheel',
    { reply: { bonus: { id: 99, bonusCode: 'X', status: '', name: '', applicationType: '', bonusDescriptions: [] } } },
    'UNKNOWN_ERROR',
    500,
  ],
  ['a lost answer', { drop: true }, 'UNKNOWN_ERROR', 400],
])('%s opens no wheel and is not retried', async (_, fault, code, wallet) => {
  const betId = await betWithWheel()
  sandbox.world.forced.add({ request: 'getSpinWheelWinner', times: 1, ...fault })
  await store.openModal(betId)
  await store.openModal(betId)
  expect([store.isModalOpen, store.wheelSpinErrorMap.get(betId), account().wallets.REWARD]).toEqual([
    false,
    code,
    wallet,
  ])
})

test.each([{ status: 500 }, { reply: {} }])(
  'a spin that the server did not draw (%j) can be repeated',
  async (fault) => {
    const betId = await betWithWheel()
    sandbox.world.forced.add({ request: 'getSpinWheelWinner', times: 1, ...fault })
    await store.openModal(betId)
    expect([store.isUnspun(betId), store.wheelSpinErrorMap.get(betId)]).toEqual([true, 'NOT_CARRIED_OUT'])
    await store.openModal(betId)
    expect([store.isUnspun(betId), store.wheelSpinErrorMap.size, account().wallets.REWARD]).toEqual([false, 0, 400])
  },
)

test('a spin that the reward wallet cannot pay is refused', async () => {
  const betId = await betWithWheel()
  account().wallets.REWARD = 99
  await store.openModal(betId)
  expect(store.wheelSpinErrorMap.get(betId)).toBe('INSUFFICIENT_FUNDS')
})

test.each([
  ['', {}],
  [' with a 4xx', { status: 400, reply: { errorCode: 'NO_TEMPLATE_FOUND_FOR_BET' } }],
])('a late refusal%s for a wheel that is no longer offered promises no reward', async (_, refusal) => {
  const betId = await betWithWheel()
  const { bets, forced } = sandbox.world
  bets.settle(bets.find(betId)!, ['LOSE', 'LOSE'])
  forced.add({ request: 'getSpinWheelWinner', times: 1, delayMs: 1100, ...refusal })
  await store.openModal(betId)
  expect(store.wheelSpinErrorMap.get(betId)).toBe('NO_TEMPLATE_FOUND_FOR_BET')
})

test('a win without a slice is shown without the wheel', async () => {
  const betId = await betWithWheel()
  for (const reward of store.betWheelMap.get(betId)!.rewards) reward.sliceCount = 0
  await store.openModal(betId)
  expect([store.isModalOpen, store.wheelSpinResultMap.get(betId)?.rewardType]).toEqual([false, 'FREE_BET'])
})

test('the details of won free spins tell until when these can be used, as the list of bonuses does', async () => {
  sandbox.world.wheel.forcedReward = 'FREE_SPIN'
  const betId = await betWithWheel()
  await store.openModal(betId)
  await settled()
  store.showPopup(betId)
  const daysLeft = (toEntitlement(store.popupData!).bonusValidityDate.getTime() - Date.now()) / 86_400_000
  expect(Math.round(daysLeft)).toBe(30)
})

test('a win that comes after the receipt has closed is announced', async () => {
  const betId = await betWithWheel()
  const release = holdAnswer('spin')
  const spin = store.openModal(betId)
  store.clearAllData()
  await release()
  await spin
  expect([store.isModalOpen, answerAlerts()]).toEqual([false, ['Spin Wheel: You won a $10 free bet']])
})

test('each reward has its number of slices, and the turn ends with the winner on top', () => {
  const reward = (name: string, sliceCount: number) => ({
    bonusCampaignId: 1,
    name,
    rewardType: '',
    rewardValue: 0,
    sliceCount,
  })
  const slices = shuffledSlices({ spinWheelTemplateId: '1', rewards: [reward('A', 3), reward('B', 0), reward('C', 2)] })
  expect(slices.map(({ name }) => name).toSorted()).toEqual(['A', 'A', 'A', 'C', 'C'])
  expect([finalAngle(0, 6), finalAngle(2, 6)]).toEqual([2160, 2040])
})
