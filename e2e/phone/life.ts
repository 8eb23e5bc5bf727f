import { gamesOf, homeTeam, priceWinner } from '../steps/games'
import { balanceAfter, historyWithBetOn, life, readHistoryRow } from '../steps/life'
import { journey } from './harness/journey'
import { password, register } from './steps/registration'

journey("from the registration to the self-exclusion, a customer's money is right to the cent", async (phone) => {
  const { accounts, payments, clock } = phone.sandbox.world
  const seeBalance = (balance: string) => phone.find('button', `${life.username}, ${balance}`)
  await phone.control('prices', { running: false })
  await phone.launch()
  const { Globals } = await import('@/base/Globals')
  async function startDeposit(amount: number) {
    Globals.navigate('DEPOSIT_VIEW')
    await phone.press('Debit card', 'radio')
    await phone.fill('Amount', String(amount))
    await phone.press(`Deposit $${amount}.00`)
  }

  // Register and be verified.
  await register(phone)
  await seeBalance(balanceAfter.registration)
  const account = accounts.find(life.username)!
  expect(account.registration.registrationStatus).toBe('COMPLETED')

  // Deposit.
  await startDeposit(life.deposit)
  await phone.webView.fill('Card number', '4111111111111111')
  await phone.webView.press('Pay')
  await phone.answerAlert(/Your deposit was successful/)
  const game = gamesOf(phone)[0]!
  Globals.navigate('DETAILED_EVENT_VIEW', { eventId: game.record.id })
  await seeBalance(balanceAfter.deposit)

  // Bet.
  await priceWinner(phone, game, life.price)
  await phone.press(`${homeTeam(game).name} +150`)
  await phone.touchField(/^Bet, /)
  for (const key of [...life.stake, 'Done']) await phone.press(key)
  await phone.press(`Place bet, 1 bet, $${life.stake}`)
  await phone.find('header', '1 bet accepted')
  await phone.press('Close')
  await seeBalance(balanceAfter.bet)

  // Cash out.
  await phone.press('My Bets')
  await phone.press('Cashout')
  await priceWinner(phone, game, life.laterPrice)
  await phone.press(`Cash Out: $${life.cashOut}`)
  await phone.answerAlert(/cash out this bet/)
  await phone.see(`Cash Out success: $${life.cashOut}`)
  await phone.press('Close')
  await seeBalance(balanceAfter.cashOut)

  // Play a game.
  Globals.navigate('CMS', { route: '/casino' })
  await phone.press(new RegExp(life.game), 'button')
  await phone.webView.press('Big win')
  await phone.answerAlert(/your winnings have been paid in full/, 'I ACKNOWLEDGE TAX NOTICE')
  await phone.press('Close game')
  await seeBalance(balanceAfter.game)

  // Withdraw to the card of the deposit.
  Globals.navigate('WITHDRAWAL_VIEW')
  await phone.press('Debit card', 'radio')
  await phone.press(/1111$/, 'radio')
  await phone.fill('Enter desired amount', life.withdrawal)
  await phone.press('Withdraw')
  await phone.answerAlert(/Your withdrawal request was successful/)
  payments.withdrawals.of(account)[0]!.dueAt = clock.now()
  await phone.answerAlert(/has been approved/, 'Continue')
  await seeBalance(balanceAfter.withdrawal)

  // Find all of it in the history.
  await phone.press('Account')
  await phone.press('Sports')
  await phone.see('Deposit: DEBIT')
  const rows = phone.page!.queryAll(({ props }) => props.role === 'group')
  expect(rows.map(phone.textOf).map(readHistoryRow)).toEqual(historyWithBetOn(game.record.name))

  // Set a limit.
  Globals.navigate('ACCOUNT_EXCLUSIONS_VIEW')
  await phone.press('Weekly', 'radio')
  await phone.fill('Deposit Limit', life.depositLimit)
  await phone.press('Save')
  await phone.see('Changes Saved')
  await startDeposit(101)
  await phone.answerAlert(/Deposit failed.*limit/s)

  // Self-exclude.
  Globals.navigate('SELF_EXCLUSION')
  await phone.press('Deactivate Account', 'button')
  await phone.press(/^I want to Deactivate/, 'checkbox')
  await phone.press(/Select time period/)
  await phone.press('1 year', 'radio')
  await phone.press('Save')
  await phone.answerAlert(/Your self-exclusion is in place/)
  await phone.submitLogin(life.username, password)
  await phone.answerAlert('This account is self-excluded.')
  expect(account).toMatchObject({ status: 'EXCLUDED', wallets: { CASH: 133_545 } })
})
