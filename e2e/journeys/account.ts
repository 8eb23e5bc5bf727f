import assert from 'node:assert/strict'
import ExcelJS from 'exceljs'
import { journey } from '../journey'
import { answerAlert, button } from '../steps/controls'
import { chooseExclusion } from '../steps/saferGambling'
import { loginOfHeader, logOut, openAs, openFromOverview, openRoute, submitLogin } from '../steps/session'

journey('account: a bet and a deposit are in the history, and a pending withdrawal is cancelled', async (given) => {
  const { page, sandbox } = given
  const alex = sandbox.world.accounts.find('alex')!
  const pending = alex.movements.findLast(
    ({ type, at }) => type === 'WITHDRAWAL_PENDING' && at > Date.now() - 3 * 864e5,
  )!
  await submitLogin(given, 'alex')
  await openFromOverview(page, 'alex', 'Sports')

  await page.getByRole('tab', { name: 'Bets' }).click()
  const [bet] = sandbox.world.bets.openOf(alex)
  await page
    .getByRole('group')
    .filter({ hasText: `ID: ${bet!.id}` })
    .getByText('-$25.00')
    .waitFor()
  await page.getByRole('tab', { name: 'Deposit' }).click()
  await page.getByRole('group').filter({ hasText: 'Deposit: VISA' }).getByText('$75.00').waitFor()

  await page.getByRole('tab', { name: 'Withdrawal' }).click()
  await button(page, /^Cancel the withdrawal/).click()
  await button(page, 'YES').click()
  await button(page, 'OK').click()
  const amount = `$${(-pending.cents / 100).toFixed(2)}`
  await page.getByRole('group').filter({ hasText: 'Withdrawal Cancelled' }).getByText(amount, { exact: true }).waitFor()
  await button(page, /^Cancel the withdrawal/).waitFor({ state: 'detached' })
})

journey('account: the statement is a spreadsheet whose sums are the ledger’s', async (given) => {
  const { page, sandbox, control } = given
  await submitLogin(given, 'alex')
  await openFromOverview(page, 'alex', 'Win/Loss statement')
  const [download] = await Promise.all([page.waitForEvent('download'), button(page, 'Export').click()])
  const year = Number(/^WinLossStatement(\d{4})\.xlsx$/.exec(download.suggestedFilename())![1])
  const sheet = (await new ExcelJS.Workbook().xlsx.readFile(await download.path())).getWorksheet('Sheet 1')!

  const { movements } = sandbox.world.accounts.find('alex')!
  const cash = movements.filter(({ fundType }) => fundType === 'CASH')
  const yearOf = ({ at }: { at: number }) => new Date(at).getFullYear()
  const sum = (rows: typeof cash) => rows.reduce((total, { cents }) => total + cents, 0) / 100
  const ofYear = (types: RegExp) => cash.filter((row) => yearOf(row) === year && types.test(row.type))
  const rows = sheet.getSheetValues() as unknown[][]
  const cell = (label: string) => rows.findLast((row) => row?.[1] === label)?.at(-1) ?? 0
  assert.equal(sheet.getCell('C1').value, 'alex')
  assert.equal(sheet.getCell('B4').value, `01/01/${year}`)
  assert.deepEqual(['Start', 'End', 'Deposit', 'Withdraw', 'Number of bets', 'Amount played', 'Amount won'].map(cell), [
    sum(cash.filter((row) => yearOf(row) < year)),
    sum(cash.filter((row) => yearOf(row) <= year)),
    sum(ofYear(/^DEPOSIT$/)),
    0 - sum(ofYear(/^WITHDRAWAL/)),
    ofYear(/^STAKE$/).length,
    0 - sum(ofYear(/^(STAKE|REFUND)$/)),
    sum(ofYear(/^(SETTLEMENT|ODDS_BOOST)/)),
  ])

  await control('next', { request: 'betHistoryExport', reply: { Error: { code: 'BUSY' } } })
  await button(page, 'Export').click()
  await page.getByText(/Failed to.download the file/).waitFor()
})

journey('account: a detail and the password are changed, and the new password logs in', async (given) => {
  const { page, sandbox } = given
  const { details } = sandbox.world.accounts.find('details')!
  // Puerto Rico's. The registration takes it.
  details.phone = '+17875550123'
  await submitLogin(given, 'details')
  const city = page.getByRole('textbox', { name: 'City' })
  await button(page, 'Ok').click()
  await city.fill('Jersey City')
  await page.getByRole('textbox', { name: 'Street Address' }).fill('12 Oak Avenue')
  await page.getByRole('checkbox', { name: /^I have reviewed/ }).click()
  await button(page, 'Update Account Details').click()
  await answerAlert(page, 'Changes saved')
  assert.deepEqual([details.phone, details.address.line1, details.address.line2], ['+17875550123', '', '12 Oak Avenue'])

  await openFromOverview(page, 'details', 'My Details')
  assert.equal(await city.inputValue(), 'Jersey City')
  assert.equal(await city.isEditable(), false)
  await button(page, 'Change password').click()
  await page.getByLabel('Old Password').fill('Sandbox123')
  await page.getByLabel('New Password').fill('Another456')
  await page.getByLabel('Confirm Password').fill('Another456')
  await page.keyboard.press('Enter')
  await answerAlert(page, 'Password change successful.')

  await logOut(page, 'details')
  await submitLogin(given, 'details', 'Another456')
  await page.getByRole('button', { name: 'details, $' }).waitFor()
})

journey('account: a consent that is withdrawn counts at once, even if the page is reloaded', async (given) => {
  const { page, sandbox } = given
  await openAs(given, 'sam', 'MARKETING_PREFERENCES')
  const sms = page.getByRole('switch', { name: 'SMS Marketing' })
  sandbox.world.forced.add({ request: 'getRegistrationStatus', times: 9, delayMs: 1000 })
  await sms.click()
  await page.reload()
  await sms.waitFor()
  assert.deepEqual(
    [await sms.isChecked(), sandbox.world.accounts.find('sam')!.conditions],
    [false, { ...sandbox.world.accounts.find('jo')!.conditions, offersSms: false }],
  )
})

journey('account: two-factor is switched on and asked for at the next login', async (given) => {
  const { page, sandbox } = given
  await submitLogin(given, 'jo')
  await openFromOverview(page, 'jo', 'Security')
  await page.getByRole('switch', { name: 'Two-factor authentication' }).click()
  await button(page, 'Save & Update').click()
  await answerAlert(page, 'Settings saved successfully')

  await logOut(page, 'jo')
  await submitLogin(given, 'jo')
  await page.getByRole('button', { name: 'SMS' }).click()
  await page.getByText('An SMS has been sent with your OTP').waitFor()
  await page.getByLabel('Enter 7 digit code').fill(sandbox.world.outbox.letters('jo')[0]!.code!)
  await button(page, 'Verify OTP').click()
  await page.getByRole('button', { name: 'jo, $' }).waitFor()
})

journey('account: a layout that the server sets for one account also shows after a reload', async (given) => {
  const { page } = given
  await openAs(given, 'layouts', 'ACCOUNT_OVERVIEW')
  await button(page, 'Archive').waitFor()
  await page.reload()
  await button(page, 'Archive').click()
  await page.getByText('+ $100.00').first().waitFor()
})

journey('account: a time-out and the logout are there whatever the server switches on or off', async (given) => {
  const { page, control } = given
  for (const [name, value] of [
    ['drawerMenu.v2', 'true'],
    ['header.v2', 'true'],
    ['account.accountExclusions.timeoutAndDeactivationInLimitsView', 'false'],
  ])
    await control('settings', { name, value })
  await openAs(given, 'empty', 'ACCOUNT_OVERVIEW')
  await button(page, 'Withdraw').waitFor()
  await button(page, 'Limits').click()
  await button(page, 'Timeouts').click()
  await chooseExclusion(page)
  await openRoute(given, 'ACCOUNT_OVERVIEW')
  await button(page, 'Logout').click()
  await button(page, 'Logout').last().click()
  await loginOfHeader(page).waitFor()
})

for (const [timezoneId, offset] of [
  ['America/New_York', '-05:00'],
  ['America/Los_Angeles', '-08:00'],
] as const) {
  const now = Date.parse(`2026-12-31T23:50:00${offset}`)
  journey(
    `account: at 11:50 PM in ${timezoneId} the history is of the local day`,
    async (given) => {
      const { page, control } = given
      await page.clock.setFixedTime(now)
      await control('account', { username: 'empty', set: { wallets: { CASH: 12 } } })
      await submitLogin(given, 'empty')
      await openFromOverview(page, 'empty', 'Sports')
      await button(page, /^12\/28\/2026 - 12\/31\/2026/).waitFor()
      await page.getByText('Date: 12/31/2026 @ 11:50:00 PM').waitFor()
    },
    { browser: { timezoneId }, world: { clock: { fixed: now } } },
  )
}
