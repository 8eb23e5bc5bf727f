import { core } from '@/core'
import { setCustomer } from '@/core/test/setCustomer'

const freebet = {
  accountBonusId: 2,
  accountBonusState: 'ACTIVE',
  freebetStakeOverride: 5,
  bonus: { name: 'Pro Five', freebet: {} },
}

test('unreadable bonuses are left out, and nothing is left after logout', () => {
  const { bonuses } = core
  setCustomer({})
  bonuses.update([freebet, { accountBonusId: 3 }, null])
  expect(bonuses.offers).toHaveLength(1)
  setCustomer()
  expect(bonuses.offers).toEqual([])
})
