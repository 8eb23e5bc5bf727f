import { journey } from './harness/journey'

journey('the history, the statement and the details open from the overview', async (phone) => {
  await phone.launch('alex')
  await phone.press('Account')
  await phone.press('Sports')
  await phone.press('Withdrawal', 'tab')
  await phone.press(/^Cancel the withdrawal/)
  await phone.answerAlert(/cancel your withdrawal/, 'YES')
  await phone.answerAlert('Withdrawal Cancelled', 'OK')
  await phone.see(/Withdrawal Cancelled/)

  await phone.press('Back')
  await phone.press('Win/Loss statement')
  await phone.press('Export')
  const fileName = `WinLossStatement${new Date().getFullYear()}.xlsx`
  await phone.until(() => phone.files.saved.get(fileName), 'the statement to be saved')
  if (phone.os === 'android') await phone.answerAlert('Your report has been downloaded', 'OK')

  await phone.press('Back')
  await phone.press('My Details')
  expect((await phone.field('City')).props.value).toBe('Newark')
})

journey('a consent that is withdrawn counts at once', async (phone) => {
  await phone.launch('sam')
  const { Globals } = await import('@/base/Globals')
  Globals.navigate('MARKETING_PREFERENCES')
  await phone.press('SMS Marketing', 'switch')
  await phone.until(
    () => !phone.sandbox.world.accounts.find('sam')!.conditions.offersSms,
    'the consent to be withdrawn',
  )
})

journey('saving the Security page leaves what another device has switched on', async (phone) => {
  await phone.launch('sam')
  const sam = phone.sandbox.world.accounts.find('sam')!
  const { Globals } = await import('@/base/Globals')
  Globals.navigate('SECURITY')
  await phone.find('switch', 'Strong Authentication', { checked: false })
  sam.strongAuthentication = true
  await phone.press('Two-factor authentication', 'switch')
  await phone.press('Save & Update')
  await phone.until(() => sam.twoFactor.enabled, 'the switch to be saved')
  expect(sam.strongAuthentication).toBe(true)
})

journey(
  'a press after another device has ended the session leads to the login, and from there back',
  async (phone) => {
    await phone.launch('sam')
    const { Globals } = await import('@/base/Globals')
    Globals.navigate('SECURITY')
    await phone.press('Two-factor authentication', 'switch')
    await phone.control('session', { username: 'sam', action: 'expire' })
    await phone.press('Save & Update')
    await phone.see('Your session has ended. Please log in again.')
    await phone.fill('Username', 'sam')
    await phone.fill('Password', 'Sandbox123')
    await phone.press('LOGIN')
    await phone.find('switch', 'Two-factor authentication', { checked: false })
  },
  { expected: /The server refused the request/ },
)
