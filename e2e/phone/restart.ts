// What a customer reads whose app the system has ended, or who comes back to it from elsewhere.
import { gamesOf, homeTeam, priceWinner } from '../steps/games'
import { life } from '../steps/life'
import { journey } from './harness/journey'
import { memory } from './harness/memory'
import { node } from './harness/node'
import type { Phone } from './harness/Phone'
import { register } from './steps/registration'

const password = 'Sandbox123'
/** The session and the payments are asked for again until the server has answered. */
const silence = {
  expected:
    /could not be restored|was not read again|A load failed|A listener of "login" failed|outcome of a request is unknown/,
}

async function passIdentityCheck(phone: Phone): Promise<string> {
  await phone.until(() => phone.system.openedUrls.length, "the provider's page")
  const { origin, searchParams } = new URL(phone.system.openedUrls[0]!)
  const reply = await node.fetch(`${origin}/identity/verdict`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ provider: 'autodoc', verdict: 'pass', token: searchParams.get('tokenId') }),
  })
  return ((await reply.json()) as { link: string }).link
}

journey(
  'an identity check that was passed counts in an app that was ended meanwhile, on a bad connection too',
  async (phone) => {
    await phone.launch()
    await register(phone, undefined, { ssn: '2222', end: 'Verify Account', button: 'Verify Here' })
    const link = await passIdentityCheck(phone)
    const next = await phone.kill()
    await next.control('next', { request: 'singleSignOnLogin', times: 2, drop: true })
    next.system.startLink = link
    await next.start()
    await next.answerAlert('Passed Identification')
  },
  silence,
)

journey(
  'an identity check that was passed counts at the next login, if the session has ended meanwhile',
  async (phone) => {
    await phone.launch()
    await register(phone, undefined, { ssn: '2222', end: 'Verify Account', button: 'Verify Here' })
    const link = await passIdentityCheck(phone)
    const { accounts } = phone.sandbox.world
    accounts.endAll(accounts.find('jose')!, 'EXPIRED')
    const next = await phone.kill()
    await next.launch()
    next.system.openLink(link)
    await next.submitLogin('jose', 'Tr1cky-Pass')
    await next.answerAlert('Passed Identification')
  },
  silence,
)

journey('a deposit that was canceled in another app is told as failed', async (phone) => {
  await phone.launch('empty')
  const { buildSettings } = await import('@/brand/buildSettings')
  buildSettings.venmoHost = `127.0.0.1:${phone.sandbox.port}`
  const { Globals } = await import('@/base/Globals')
  Globals.navigate('DEPOSIT_VIEW')
  await phone.press('Venmo', 'radio')
  await phone.press('$50')
  await phone.press('Deposit $50.00')
  await phone.until(() => phone.system.openedUrls.length)
  phone.system.setAppState('background')
  const { payments, accounts } = phone.sandbox.world
  payments.decide(payments.deposits.of(accounts.find('empty')!)[0]!, 'cancel')
  // The link comes first.
  phone.system.openLink('velmora://deposit/error')
  phone.system.setAppState('active')
  await phone.see(/Deposit Failed/i)
  await phone.gone('No new deposit to confirm')
})

/** Logs in and has the phone keep the credentials. */
async function enableFaceLogin(phone: Phone): Promise<void> {
  memory().hasBiometry = true
  await phone.launch('alex')
  await phone.answerAlert('enable biometric login', 'Enable')
  await phone.until(() => [...memory().secrets.keys()].some((name) => name.endsWith('/credentials')))
  const { session } = await import('@/core/session')
  await session.end()
}

journey('an outdated face login is tried once, and replaced after a login by hand', async (phone) => {
  await enableFaceLogin(phone)
  const account = phone.sandbox.world.accounts.find('alex')!
  for (const [name, text] of memory().secrets)
    if (name.endsWith('/credentials')) memory().secrets.set(name, text.replace(password, 'Outdated1'))
  const next = await phone.kill()
  await next.start()
  await next.press('LOGIN')
  await next.answerAlert('Invalid credentials')
  for (const _ of [1, 2]) {
    await next.press('Close')
    await next.press('LOGIN')
    await next.field('Password')
  }
  expect(account.wrongPasswords).toBe(1)
  await next.fill('Username', 'alex')
  const { fireEvent } = await import('@testing-library/react-native/pure')
  await fireEvent(await next.fill('Password', password), 'submitEditing')
  await next.answerAlert('New Sign In Details', 'Update')
})

journey('a face login that the system has deleted is offered again', async (phone) => {
  await enableFaceLogin(phone)
  for (const name of memory().secrets.keys()) if (name.endsWith('/credentials')) memory().secrets.delete(name)
  const next = await phone.kill()
  await next.start()
  await next.press('LOGIN')
  await next.fill('Username', 'alex')
  const { fireEvent } = await import('@testing-library/react-native/pure')
  await fireEvent(await next.fill('Password', password), 'submitEditing')
  await next.answerAlert('New Sign In Details', 'Update')
})

journey(
  'a storage that fails once at the start logs nobody out',
  async (phone) => {
    await phone.launch('alex')
    const next = await phone.kill()
    memory().isStorageLocked = true
    setTimeout(() => (memory().isStorageLocked = false), 1000)
    await next.start()
    await next.find('button', /^alex, /)
  },
  { expected: /could not be read|not stored|not remembered|is locked/ },
)

journey(
  'a bet on its way is shown after the restart, and paid once',
  async (phone) => {
    await phone.launch('alex')
    await phone.control('prices', { running: false })
    const game = gamesOf(phone)[0]!
    const { Globals } = await import('@/base/Globals')
    Globals.navigate('DETAILED_EVENT_VIEW', { eventId: game.record.id })
    await priceWinner(phone, game, life.price)
    await phone.press(`${homeTeam(game).name} +150`)
    await phone.touchField(/^Bet, /)
    for (const key of ['1', '0', 'Done']) await phone.press(key)
    const account = phone.sandbox.world.accounts.find('alex')!
    const before = account.wallets.CASH!
    // Without its reply: the app would look a lost one up at once, and could show the receipt before it ends.
    await phone.control('next', { request: 'placeBets', delayMs: 15_000 })
    await phone.press('Place bet, 1 bet, $10.00')
    await phone.until(() => account.wallets.CASH === before - 1000, 'the bet to be paid')
    const next = await phone.kill()
    await next.start()
    await next.find('button', /^alex, /)
    await next.press(/^Betslip/)
    await next.find('header', /bet accepted|already placed/i)
    expect(account.wallets.CASH).toBe(before - 1000)
  },
  silence,
)

journey(
  'a card deposit on its way is told after the restart',
  async (phone) => {
    await phone.launch('empty')
    const { Globals } = await import('@/base/Globals')
    Globals.navigate('DEPOSIT_VIEW')
    await phone.press('Debit card', 'radio')
    await phone.press('$50')
    await phone.press('Deposit $50.00')
    await phone.webView.fill('Card number', '4111111111111111')
    const { payments, accounts } = phone.sandbox.world
    const account = accounts.find('empty')!
    const next = await phone.kill()
    payments.decide(payments.deposits.of(account)[0]!, 'pay', '4111111111111111')
    await next.start()
    await next.answerAlert(/Your deposit was successful \$50\.00/)
    expect(account.wallets.CASH).toBe(5000)
  },
  silence,
)

journey(
  'a cash-out on its way is among the settled bets after the restart, and paid once',
  async (phone) => {
    await phone.control('prices', { running: false })
    await phone.launch('alex')
    const { wallets } = phone.sandbox.world.accounts.find('alex')!
    const before = wallets.CASH!
    await phone.press('My Bets')
    await phone.press('Cashout')
    await phone.control('next', { request: 'cashoutBet', drop: true })
    await phone.press(/^Cash Out: /)
    await phone.answerAlert(/cash out this bet/)
    await phone.until(() => wallets.CASH !== before, 'the cash-out to be paid')
    const paid = wallets.CASH
    const next = await phone.kill()
    await next.start()
    await next.find('button', /^alex, /)
    await next.press('My Bets')
    await next.press('Closed')
    await next.see(/\$23\.75/)
    expect(wallets.CASH).toBe(paid)
  },
  silence,
)

journey(
  'a self-exclusion on its way is in force after the restart, and the login says so',
  async (phone) => {
    await phone.launch('sam')
    const { selfExclusion } = await import('@/safer-gambling/exclusion/selfExclusion')
    await phone.control('next', { request: 'updateSelfLimits', drop: true })
    void selfExclusion.save('five_years', false)
    const account = phone.sandbox.world.accounts.find('sam')!
    await phone.until(() => account.status === 'EXCLUDED', 'the exclusion to be in force')
    const next = await phone.kill()
    await next.launch()
    await next.submitLogin('sam')
    await next.until(() => next.system.alerts.length, 'the refusal of the login')
    expect(phone.sandbox.world.accounts.sessions).toEqual([])
  },
  silence,
)
