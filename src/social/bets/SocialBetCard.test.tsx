import { act, render, screen } from '@testing-library/react'
import { core } from '@/core'
import { SocialBet } from '@/core/social/SocialBet'
import { startCore } from '@/core/test/fakeBackend'
import { offer } from '@/core/test/slip'
import { installTexts } from '@/test/installTexts'
import { SocialBetCard } from './SocialBetCard'

test('the boosted odds move with the prices, and are a dash without one', async () => {
  await startCore()
  await installTexts()
  core.config.priceFormat = 'DECIMAL'
  const [moving] = [offer(1, { price: 2_000_000 }), offer(2, { price: 1_500_000 })]
  const parts = [1, 2].map((selectionId) => ({ selectionId, selectionName: '', marketName: '', eventName: '' }))
  const bet = new SocialBet({ comboId: 7, type: 'MULTIPLE', parts, _openBet: { id: 1, totalPrice: 3 } })
  render(<SocialBetCard bet={bet} comboBoosts={[{ id: '7', comboId: '7', boostPcnt: 10 }]} feed />)
  expect([screen.queryAllByText('3.00').length, screen.queryAllByText('3.30').length]).toEqual([1, 1])

  act(() => moving.takePrice(4_000_000))
  expect([screen.queryAllByText('6.00').length, screen.queryAllByText('6.60').length]).toEqual([1, 1])

  act(() => moving.takePrice(0))
  // The leg, the total and the boosted total.
  expect(screen.queryAllByText('-')).toHaveLength(3)
})
