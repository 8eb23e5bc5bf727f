import { appStore } from '@/base/appStore'
import { overrideFeatures } from '@/config/features'
import { fakeServer } from '@/test/fakeServer'
import { PriceLadder, priceLadder } from './priceLadder'

const roundDown = (americanRoundDown: boolean) =>
  (appStore.features = overrideFeatures({ odds: { americanRoundDown } }))

afterEach(() => (appStore.features = undefined))

test.each<[decimal: number | string, rounded: string, roundedDown: string]>([
  [2, '+100', '+100'],
  [2.5, '+150', '+150'],
  [1.5, '-200', '-200'],
  [1.8, '-125', '-125'],
  [2.125, '+113', '+112'],
  ['2.3', '+130', '+130'],
  // In floating point these quotients fall just short of the whole number.
  [1.2, '-500', '-500'],
  [1.4, '-250', '-250'],
  [1, '-', '-'],
])('%s is %s in American odds, and %s when rounding down', (decimal, rounded, roundedDown) => {
  roundDown(false)
  expect(priceLadder.getMoneyLine(decimal)).toBe(rounded)
  roundDown(true)
  expect(priceLadder.getMoneyLine(decimal)).toBe(roundedDown)
})

test.each<[value: number | string, format: string, text: string]>([
  [1.5, 'FRACTIONAL', '1/2'],
  [2.5, 'MONEYLINE', '+150'],
  [1.125, 'DECIMAL', '1.13'],
  // The double lies just below the half.
  [1.005, 'decimal', '1.00'],
  ['2', 'DECIMAL', '2.00'],
  ['', 'DECIMAL', '-'],
])('%s in the format %s is %s', (value, format, text) => {
  expect(priceLadder.convertTo(value, format)).toBe(text)
})

test.each([
  [150, '2.50'],
  ['-110', '1.91'],
  [-100, '2.00'],
  [0, '0.00'],
])('American %s is %s', (american, decimal) => {
  expect(priceLadder.toDecimalFromAmerican(american)).toBe(decimal)
})

async function load(reply: object): Promise<PriceLadder> {
  fakeServer(reply)
  const ladder = new PriceLadder()
  await ladder.load()
  return ladder
}

test('finds rungs by price and by index', async () => {
  roundDown(false)
  const ladder = await load({
    PriceAdjustmentDetailsResponse: {
      rootLadder: [{ decimal: '1.5', fractional: '1/2' }, null, { decimal: 2, fractional: '1/1' }],
    },
  })
  expect(ladder.getRootIndexFromDecimal(1.5)).toEqual({ decimal: 1.5, fractional: '1/2', american: '-200' })
  expect(ladder.getRootIndexFromDecimal(3)).toEqual({ decimal: 3, fractional: 3, american: '+200' })
  expect(ladder.getRootIndexFromDecimal(0)).toBeUndefined()
  expect(ladder.getOddsByIndex(1)).toMatchObject({ decimal: 2, american: '+100' })
  expect(ladder.getOddsByIndex(2)).toMatchObject({ decimal: 0, american: '+100' })
  expect(ladder.getOddsByIndex(-1)).toBeUndefined()
})

test.each([[{}], [{ PriceAdjustmentDetailsResponse: { rootLadder: 'none' } }], [{ ladder: 7, decimals: null }]])(
  'a reply %j leaves it empty, and the boot continues',
  async (reply) => {
    expect((await load(reply)).getOddsByIndex(0)).toBeUndefined()
  },
)

test('a failed request leaves it empty, and the boot continues', async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {})
  const ladder = new PriceLadder({ getRootLadder: () => Promise.reject(new Error('offline')) })
  await ladder.load()
  expect(ladder.getRootIndexFromDecimal(2)).toBeUndefined()
  jest.restoreAllMocks()
})
