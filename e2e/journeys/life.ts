import assert from 'node:assert/strict'
import { journey } from '../journey'
import { openGames, openMyBets, pressPlace, receipt, typeStake } from '../steps/betting'
import { closeGame, gameFrame, tile } from '../steps/casino'
import { answerAlert, button, offCentre, press } from '../steps/controls'
import { homeTeam, priceWinner } from '../steps/games'
import { balanceAfter, historyWithBetOn, life, readHistoryRow } from '../steps/life'
import { gatewayOf, payByCard, startDeposit, withdraw } from '../steps/payments'
import { email, finishStepper, login, openRegistration, password, person, step } from '../steps/registration'
import { chooseExclusion, save } from '../steps/saferGambling'
import { accountButton, openFromOverview, openRoute, submitLogin } from '../steps/session'

journey(
  "life: from the registration to the self-exclusion, a customer's money is right to the cent",
  async (journey) => {
    const { page, sandbox } = journey
    const { accounts, payments, clock } = sandbox.world
    const seeBalance = (balance: string) => accountButton(page, life.username, balance).waitFor()

    // Register. These digits of the SSN pass the identity check at once.
    await openRegistration(journey)
    await step(page, login)
    await step(page, { ...person, ...email })
    await finishStepper(page, '1234')
    await press(page, 'Submit')
    await answerAlert(page, 'Success!')
    await seeBalance(balanceAfter.registration)
    const account = accounts.find(life.username)!
    assert.equal(account.registration.registrationStatus, 'COMPLETED')

    // Deposit.
    await openRoute(journey, 'DEPOSIT_VIEW')
    await startDeposit(page, 'Debit card', life.deposit)
    await payByCard(gatewayOf(page))
    await answerAlert(page, /Your deposit was successful/)
    const game = (await openGames(journey))[0]!
    await seeBalance(balanceAfter.deposit)

    // Bet.
    await priceWinner(journey, game, life.price)
    await press(page, `${homeTeam(game).name} +150`)
    await typeStake(page, life.stake)
    await pressPlace(page)
    await press(receipt(page), 'Close')
    await seeBalance(balanceAfter.bet)

    // Cash out.
    const myBets = await openMyBets(page)
    await myBets.getByRole('tab', { name: 'Cashout' }).click()
    await priceWinner(journey, game, life.laterPrice)
    await button(myBets, `Cash Out: $${life.cashOut}`).click(offCentre)
    await answerAlert(page, /cash out this bet/)
    await myBets.getByText(`Cash Out success: $${life.cashOut}`).waitFor()
    await press(myBets, 'Close')
    await seeBalance(balanceAfter.cashOut)

    // Play a game.
    await openRoute(journey, 'casino')
    await tile(page, life.game).click()
    await press(gameFrame(page, life.game), 'Big win')
    await answerAlert(page, /your winnings have been paid in full/, 'I ACKNOWLEDGE TAX NOTICE')
    await closeGame(page)
    await seeBalance(balanceAfter.game)

    // Withdraw to the card of the deposit.
    await openRoute(journey, 'WITHDRAWAL_VIEW')
    await page.getByRole('radio', { name: 'Debit card' }).click()
    await page.getByRole('radio', { name: /1111$/ }).click()
    await withdraw(page, life.withdrawal)
    await answerAlert(page, /Your withdrawal request was successful/)
    payments.withdrawals.of(account)[0]!.dueAt = clock.now()
    await answerAlert(page, /has been approved/, 'Continue')
    await openRoute(journey, 'home')
    await seeBalance(balanceAfter.withdrawal)

    // Find all of it in the history.
    await openFromOverview(page, life.username, 'Sports')
    const rows = page.getByRole('group').filter({ hasText: 'Date:' })
    await rows.filter({ hasText: 'Deposit: DEBIT' }).waitFor()
    // The list reuses its views, so their order in the document says nothing.
    const texts = await rows.evaluateAll((all) =>
      all
        .toSorted((one, other) => one.getBoundingClientRect().top - other.getBoundingClientRect().top)
        .map((row) => row.textContent),
    )
    assert.deepEqual(texts.map(readHistoryRow), historyWithBetOn(game.record.name))

    // Set a limit.
    await openRoute(journey, 'ACCOUNT_EXCLUSIONS_VIEW')
    await page.getByRole('radio', { name: 'Weekly' }).first().click()
    await page.getByRole('textbox', { name: 'Deposit Limit', exact: true }).fill(life.depositLimit)
    await press(page, 'Save')
    await page.getByText('Changes Saved').waitFor()
    await openRoute(journey, 'DEPOSIT_VIEW')
    await startDeposit(page, 'Debit card', 101)
    await answerAlert(page, /Deposit failed.*limit/)

    // Self-exclude.
    await openRoute(journey, 'SELF_EXCLUSION')
    await save(await chooseExclusion(page))
    await answerAlert(page, /Your self-exclusion is in place/)
    await submitLogin(journey, life.username, password)
    await page.getByText('This account is self-excluded.').waitFor()
    assert.deepEqual([account.status, account.wallets.CASH], ['EXCLUDED', 133_545])
  },
)
