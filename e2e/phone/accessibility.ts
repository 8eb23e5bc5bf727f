import { gamesOf, homeTeam, priceWinner } from '../steps/games'
import { journey } from './harness/journey'

// What a customer with VoiceOver or TalkBack meets.

journey('with a screen reader a stake is typed, and each result is said', async (phone) => {
  const { system } = phone
  await phone.launch('alex')
  await phone.control('prices', { running: false })
  const [game] = gamesOf(phone)
  await priceWinner(phone, game!, 2)
  await phone.press(`${homeTeam(game!).name} +100`)
  await phone.press(/^Betslip, 1/)
  await phone.focusField(/^Bet, /)
  for (const key of ['1', '0', 'Done']) await phone.press(key)

  const says = (text: RegExp) => phone.until(() => system.announcements.some((each) => text.test(each)), String(text))
  await priceWinner(phone, game!, 3.5)
  await says(/^Accept odds Changes, .* from \+100 to \+250$/)
  await phone.press(/^Accept odds/)

  await phone.control('next', { request: 'placeBets', reply: { Error: { code: 'BUSY' } } })
  await phone.press(/^Place bet, 1 bet, \$10/)
  await says(/unable to place your bet/)
  await phone.press(/^Place bet, 1 bet, \$10/)
  await phone.find('header', '1 bet accepted')
  // Android announces a native modal's window by itself.
  if (phone.os === 'ios') await says(/^1 bet accepted$/)
})

journey('nothing beneath the open slip can be reached', async (phone) => {
  await phone.launch()
  await phone.press('Betslip')
  await phone.until(() => !phone.page, 'the page to be hidden')
})
