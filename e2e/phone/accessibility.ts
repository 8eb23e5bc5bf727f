import { journey } from './harness/journey'

// What a customer with VoiceOver or TalkBack meets.

journey('with a screen reader a stake is typed, and each result is said', async (phone) => {
  const { system } = phone
  await phone.launch('alex')
  await phone.control('prices', { running: false })
  await phone.press(/[+-]\d{3}$/)
  await phone.press(/^Betslip, 1/)
  await phone.focusField(/^Bet, /)
  for (const key of ['1', '0', 'Done']) await phone.press(key)

  await phone.control('next', { request: 'placeBets', reply: { Error: { code: 'BUSY' } } })
  await phone.press(/^Place bet, 1 bet, \$10/)
  await phone.until(() => system.announcements.some((text) => /unable to place your bet/.test(text)), 'the refusal')
  await phone.press(/^Place bet, 1 bet, \$10/)
  await phone.find('header', '1 bet accepted')
  // Android announces a native modal's window by itself.
  if (phone.os === 'ios') await phone.until(() => system.announcements.includes('1 bet accepted'), 'the receipt')
})

journey('nothing beneath the open slip can be reached', async (phone) => {
  await phone.launch()
  await phone.press('Betslip')
  await phone.until(() => !phone.page, 'the page to be hidden')
})
