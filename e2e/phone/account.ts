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
