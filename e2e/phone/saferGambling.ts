import { journey } from './harness/journey'

journey('a deposit limit is set and shown in force', async (phone) => {
  await phone.launch('sam')
  const { Globals } = await import('@/base/Globals')
  Globals.navigate('ACCOUNT_EXCLUSIONS_VIEW')
  await phone.press('Weekly', 'radio')
  await phone.fill('Deposit Limit', '120')
  await phone.press('Save')
  await phone.see('Changes Saved')
  await phone.see('$120')
  expect(phone.sandbox.world.accounts.find('sam')!.selfLimits).toMatchObject([
    { key: 'WEEKLY_DEPOSIT_LIMIT', value: '120' },
  ])
})

journey('the lifetime deposit limit is acknowledged after the login', async (phone) => {
  await phone.launch('lifetime')
  await phone.answerAlert(/exceed the \$2500 limit/, 'Accept')
  await phone.until(() => !phone.sandbox.world.accounts.find('lifetime')!.lifetimeLimitExceeded)
})
