import type { Leg } from '@sandbox/world/bets/model'
import { journey } from './harness/journey'

journey('a bet is cashed out in part, then in full', async (phone) => {
  await phone.control('prices', { running: false })
  const { accounts, bets } = phone.sandbox.world
  const alex = accounts.find('alex')!
  const { wallets } = alex
  // His newest bet is a $25 single on a game of tomorrow, which depends on the hour. At an unmoved price it is worth
  // $23.75.
  const [leg] = bets.openOf(alex)[0]!.legs as [Leg]
  const { record, market } = leg.selection
  const setPrice = (decimal: number) =>
    phone.control('event', { eventId: market.event.record.id, selectionId: record.id, action: 'price', decimal })
  leg.price = 2
  await setPrice(2)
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
  await setPrice(4)
  await phone.see('Cash Out: $9.50')
  await phone.answerAlert(/cash out this bet/)
  await phone.answerAlert(/has decreased\.\sCash Out: \$9\.50/)
  await phone.see('Cash Out success: $9.50')
  expect(wallets.CASH).toBe(before + 475 + 950)
})
