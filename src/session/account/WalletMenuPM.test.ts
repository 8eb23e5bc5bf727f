import { appStore } from '@/base/appStore'
import { overrideFeatures } from '@/config/features'
import { setCustomer } from '@/core/test/setCustomer'
import { fakeServer } from '@/test/fakeServer'
import type { accountStore } from './accountStore'
import { WalletMenuPM } from './WalletMenuPM'

const wallet = (fundType: string, balance: number) => ({ fundType, balance, creditLimit: 0 })

const customer = {
  username: 'jordan.m',
  name: 'Jordan',
  accountBalance: {
    wallets: [wallet('CASH', 10), wallet('CARD', 5), wallet('BONUS', 2.5)],
    currency: 'USD',
    activeFundsType: 'CASH',
    withdrawal: 8,
    reserve: 0,
    amount: 0,
  },
} as unknown as Partial<NonNullable<typeof accountStore.account>>

beforeEach(() => {
  fakeServer()
  appStore.features = undefined
  setCustomer(null)
})

test('shows the balances and offers the wallets that the features enable', () => {
  const menu = new WalletMenuPM({ closeMenu: () => {} })
  expect([menu.name, menu.options, menu.bonusOption]).toEqual(['', [], undefined])

  setCustomer(customer)
  expect(menu.name).toBe('jordan.m')
  expect(menu.balances.map(({ amount }) => amount)).toEqual(['$ 8.00', '$ 2.50'])
  expect(menu.options).toEqual([{ label: 'CASH - $10.00', value: 'CASH' }])
  expect(menu.bonusOption).toEqual({ label: 'BONUS - $2.50' })
  appStore.features = overrideFeatures({ cardWallet: true })
  expect(new WalletMenuPM({ closeMenu: () => {}, isBetslip: true })).toMatchObject({
    name: 'Jordan',
    options: [{ value: 'CASH' }, { value: 'CARD' }],
  })
})

test('the menu closes before the wallet is changed and before the deposit page opens', () => {
  setCustomer(customer)
  const steps: string[] = []
  appStore.navRef.current = { show: (pages) => steps.push(pages.at(-1)!.routeName) }
  const menu = new WalletMenuPM({ closeMenu: () => steps.push('closed') })
  menu.deposit()
  menu.setActiveWallet('CASH')
  expect(steps).toEqual(['closed', 'DEPOSIT_VIEW', 'closed'])
})
