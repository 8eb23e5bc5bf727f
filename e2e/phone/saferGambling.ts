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
  await phone.answerAlert(/exceed the \$2,500 limit/, 'Accept')
  await phone.until(() => !phone.sandbox.world.accounts.find('lifetime')!.lifetimeLimitExceeded)
})

journey(
  'a time-out can be taken while the limits do not load, and only one that is in place is shown as saved',
  async (phone) => {
    const { world } = phone.sandbox
    // From the start, as the login asks for them too. The first answers never come, and a break waits for them for two
    // seconds at most.
    world.forced.add({ request: 'getSelfLimits', times: 2, delayMs: 20_000 })
    world.forced.add({ request: 'getSelfLimits', times: 1000, status: 500 })
    await phone.launch('limits')
    const account = world.accounts.find('limits')!
    const depositLimit = account.selfLimits.find(({ key }) => key === 'DAILY_DEPOSIT_LIMIT')!
    // Lowered on another device. A save with an old copy would raise it again.
    depositLimit.value = '5'
    const { Globals } = await import('@/base/Globals')
    Globals.navigate('ACCOUNT_EXCLUSIONS_VIEW')
    await phone.press('Timeouts')
    await phone.press(/^I want to time out/, 'checkbox')
    await phone.press('Select time period')
    await phone.press('7 days', 'radio')
    world.forced.add({ request: 'updateSelfLimits', times: 1, reply: { SelfLimits: { fields: [] } } })
    await phone.press('Save')
    await phone.see(/^We could not confirm this change/)
    await phone.press('Save')
    await phone.see('Changes Saved')
    expect(account.timeoutUntil! - world.clock.now()).toBeGreaterThanOrEqual(7 * 24 * 60 * 60_000)
    expect(account.selfLimits.find(({ key }) => key === 'DAILY_DEPOSIT_LIMIT')).toBe(depositLimit)
  },
  { expected: /A load failed|The outcome of a request is unknown|could not be restored/ },
)

journey(
  'Cancel withdraws the pending raises, and a limit that another device has lowered stays',
  async (phone) => {
    await phone.launch('limits')
    const { selfLimits } = phone.sandbox.world.accounts.find('limits')!
    const { Globals } = await import('@/base/Globals')
    Globals.navigate('SAFER_GAMBLING', { page: 'Deposit Limit' })
    await phone.see('Pending Daily limit')
    selfLimits.find(({ key }) => key === 'DAILY_DEPOSIT_LIMIT')!.value = '5'
    await phone.press('Cancel')
    await phone.gone('Pending Daily limit')
    await phone.see('$5.00')
    await phone.gone('Pending Weekly limit')
  },
  { world: { profile: 'layout-v2' } },
)

journey(
  'the back key leads out of the safer-gambling pages one by one',
  async (phone) => {
    await phone.launch('sam')
    const { Globals } = await import('@/base/Globals')
    const { appStore } = await import('@/base/appStore')
    Globals.navigate('SAFER_GAMBLING')
    await phone.press(/^Self Exclusion/)
    await phone.press('1 year self exclusion', 'radio')
    await phone.press('Next')
    await phone.see(/^IMPORTANT NOTICE/)
    phone.back()
    await phone.see('Set self exclusion duration:')
    phone.back()
    await phone.see('Account Safety Controls')
    phone.back()
    await phone.until(() => appStore.route === '/home')

    // Opened at an inner page, as from the deposit, it is left from there.
    Globals.navigate('SAFER_GAMBLING', { page: 'Deposit Limit' })
    await phone.see('Your existing deposit limits are:')
    phone.back()
    await phone.until(() => appStore.route === '/home')
  },
  { only: 'android', world: { profile: 'layout-v2' } },
)
