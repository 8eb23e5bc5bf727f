import type { Leg } from '@sandbox/world/bets/model'
import { journey } from './harness/journey'

// The newest bet of alex is a $25 single at a price that has not moved, so it is worth $23.75.
journey('a bet is cashed out in part, then in full', async (phone) => {
  await phone.control('prices', { running: false })
  const { accounts, bets } = phone.sandbox.world
  const alex = accounts.find('alex')!
  const { wallets } = alex
  await phone.launch('alex')
  const before = wallets.CASH!
  await phone.press('My Bets')
  await phone.press('Cashout')

  await phone.press('Partial Cash Out')
  const slider = await phone.until(() => phone.top.queryByLabelText('Share to cash out'))
  slider.props.onRNCSliderValueChange({ nativeEvent: { value: 20 } })
  await phone.press('Partial Cash Out: $4.75')
  await phone.answerAlert(/cash out this bet/)
  await phone.see('Partial Cash Out Success: $4.75')

  await phone.press('Cash Out: $19.00')
  const [{ price, selection }] = bets.openOf(alex)[0]!.legs as [Leg]
  const eventId = selection.market.event.record.id
  await phone.control('event', { eventId, selectionId: selection.record.id, action: 'price', decimal: price * 2 })
  await phone.see('Cash Out: $9.50')
  await phone.answerAlert(/cash out this bet/)
  await phone.answerAlert(/has decreased\.\sCash Out: \$9\.50/)
  await phone.see('Cash Out success: $9.50')
  expect(wallets.CASH).toBe(before + 475 + 950)
})
