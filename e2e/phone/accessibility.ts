import { gamesOf, homeTeam, priceWinner } from '../steps/games'
import { journey } from './harness/journey'
import type { Phone } from './harness/Phone'

// What a customer with VoiceOver or TalkBack meets.

const says = (phone: Phone, text: RegExp) =>
  phone.until(() => phone.system.announcements.some((each) => text.test(each)), String(text))

journey('with a screen reader a stake is typed, and each result is said', async (phone) => {
  await phone.launch('alex')
  await phone.control('prices', { running: false })
  const [game] = gamesOf(phone)
  await priceWinner(phone, game!, 2)
  await phone.press(`${homeTeam(game!).name} +100`)
  await phone.press(/^Betslip, 1/)
  await phone.focusField(/^Bet, /)
  for (const key of ['1', '0', 'Done']) await phone.press(key)

  await priceWinner(phone, game!, 3.5)
  await says(phone, /^Accept odds Changes, .* from \+100 to \+250$/)
  await phone.press(/^Accept odds/)

  await phone.control('next', { request: 'placeBets', reply: { Error: { code: 'BUSY' } } })
  await phone.press(/^Place bet, 1 bet, \$10/)
  await says(phone, /unable to place your bet/)
  await phone.press(/^Place bet, 1 bet, \$10/)
  await phone.find('header', '1 bet accepted')
  // Android announces a native modal's window by itself.
  if (phone.os === 'ios') await says(phone, /^1 bet accepted$/)
})

journey('refused and saved limits, a password that is too weak and missing fields are said', async (phone) => {
  await phone.launch('sam')
  const { Globals } = await import('@/base/Globals')
  Globals.navigate('ACCOUNT_EXCLUSIONS_VIEW')
  await phone.press('Weekly', 'radio')
  await phone.fill('Deposit Limit', '120')
  phone.sandbox.world.forced.add({ request: 'updateSelfLimits', times: 1, reply: { SelfLimits: { fields: [] } } })
  await phone.press('Save')
  await says(phone, /^Error. Cannot save changes/)
  await phone.press('Save')
  await says(phone, /^Changes Saved/)

  Globals.navigate('CHANGE_PASSWORD')
  await phone.fill(/^New Password/, 'abc')
  await says(phone, /^Password strength: Too short/)
  await phone.press('Change password')
  await says(phone, /^Old Password is required/)
})

journey('nothing beneath the open slip can be reached', async (phone) => {
  await phone.launch()
  await phone.press('Betslip')
  await phone.until(() => !phone.page, 'the page to be hidden')
})
