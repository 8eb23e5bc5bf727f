import assert from 'node:assert/strict'
import type { Account } from '@sandbox/world/accounts/Account'
import type { World } from '@sandbox/world/World'
import type { Page } from 'playwright-core'
import { pageNames } from '@/base/routeTable'
import { journey, type Journey } from '../journey'
import { exposeExports } from '../steps/appExports'
import { openGames, openMyBets, pressPlace, receipt, typeStake, winner } from '../steps/betting'
import { closeGame, gameFrame, tile } from '../steps/casino'
import { answerAlert, button, offCentre, press } from '../steps/controls'
import { findTraces, type Finding, type Traces } from '../steps/findTraces'
import { gatewayOf, payByCard, startDeposit, withdraw } from '../steps/payments'
import { logIn, loginOfHeader, openRoute } from '../steps/session'
import { routeStops, routesWithModal } from '../tour/stops'

const [first, second] = ['zebulon', 'empty']

/** What outlasts a logout on purpose, by the place where it is found. */
const allowedTraces: { what: RegExp; where: RegExp }[] = [
  // The login form offers the last username, until somebody else logs in.
  { what: /^username$/, where: /^logged out: localStorage: USERNAME$/ },
  // Until then too, a customer whose session has expired gets back their slip.
  { what: /^unplaced stake$/, where: /^logged out: (betslip|screen)/i },
  { what: /^account id$/, where: /^logged out: betslip\.slipLegs\.leftBehind\./ },
  // The stream's position, for replaying missed pushes to the same account. The next push replaces it.
  { what: /^account id$/, where: /accountWS\.last\./ },
  // Each account has a log of its unanswered placements, which stops a double bet when the customer returns.
  { what: /^account id$/, where: /betslip\.placer\.logs\[/ },
  // Past searches belong to the device.
  { what: /^casino search$/, where: /localStorage: casino\.previousSearches$/ },
]

function isLeak({ what, where }: Finding): boolean {
  // So short a number is also a country's id.
  if (what === 'account id' && !/account|user|logs|storage/i.test(where)) return false
  return !allowedTraces.some((each) => each.what.test(what) && each.where.test(where))
}

/** Turns the demo account that has something of everything into one whose data occurs nowhere else. */
function markAccount({ accounts, payments, bets }: World): { account: Account; traces: Traces } {
  const account = accounts.find('alex')!
  account.username = first
  Object.assign(account.details, { firstName: 'Quillon', surname: 'Xanthos', email: 'qx@private.test' })
  Object.assign(account.details, { phone: '+12015559753', dob: '1971-03-29' })
  account.details.address.line2 = 'Yarrow Close'
  account.wallets.GAMES_BONUS = 735_197
  account.selfLimits.push({ key: 'MONTHLY_DEPOSIT', value: '864213' })
  for (const message of account.messages) message.subject += ' Wombat'
  for (const movement of account.movements) movement.description += ' Vicuna'
  for (const each of account.entitlements) each.bonus = { ...each.bonus, name: `${each.bonus.name} Uakari` }
  for (const method of payments.saved.of(account)) method.displayName = method.displayName.replace('5556', '8.5319')
  const traces = {
    username: first,
    'account id': account.id,
    'first name': 'Quillon',
    surname: 'Xanthos',
    email: 'qx@private.test',
    phone: '5559753',
    birthday: '1971-03-29',
    street: 'Yarrow Close',
    balance: 7351.97,
    limit: 864213,
    message: 'Wombat',
    transaction: 'Vicuna',
    bonus: 'Uakari',
    card: '8.5319',
    'open bet': bets.openOf(account)[0]!.id,
  }
  return { account, traces }
}

const isSettled = () => [...document.querySelectorAll('[aria-label=Loading]')].every((each) => !each.checkVisibility())

/** Opens each page, waits for its content and closes what it opens by itself. */
async function visitEveryPage({ page, sandbox }: Journey, inspect: (name: string) => Promise<void>): Promise<void> {
  for (const name of [...pageNames, 'POPULAR' as const]) {
    const params = JSON.stringify({ ...routeStops[name]?.(sandbox.world) })
    await page.evaluate(`appExports.appStore.tryNavigate('${name}', ${params})`)
    // Twice, as a page renders once before it starts to load.
    for (let round = 0; round < 2; round++) {
      await page.evaluate(() => new Promise((resolve) => requestAnimationFrame(() => requestAnimationFrame(resolve))))
      await page.waitForFunction(isSettled)
    }
    if (routesWithModal.includes(name)) await page.locator('[aria-modal]').last().waitFor()
    await inspect(name)
    await closeModals(page)
  }
}

const closeModals = (page: Page) =>
  page.waitForFunction(
    () => {
      document.querySelector<HTMLElement>('[role=alertdialog] button')?.click()
      document.body.dispatchEvent(new KeyboardEvent('keyup', { key: 'Escape', bubbles: true }))
      return !document.querySelector('[aria-modal]')
    },
    undefined,
    { polling: 100 },
  )

/** Moves money in every way, and leaves a stake and a chat message unsent. */
async function useFeatures(journey: Journey, account: Account, note: (traces?: Traces) => Promise<void>) {
  const { page, sandbox } = journey
  await openRoute(journey, 'DEPOSIT_VIEW')
  await startDeposit(page, 'Debit card', 4327)
  await payByCard(gatewayOf(page))
  await answerAlert(page, /Your deposit was successful/)
  await note({ deposit: 4327 })

  await openRoute(journey, 'WITHDRAWAL_VIEW')
  await page.getByRole('radio', { name: 'Debit card' }).click()
  await page.getByRole('radio', { name: /1111$/ }).last().click()
  await withdraw(page, '613.57')
  await answerAlert(page, /Your withdrawal request was successful/)
  const withdrawal = sandbox.world.payments.withdrawals.of(account).at(-1)!
  // Still under review at the logout.
  withdrawal.dueAt = undefined
  await note({ withdrawal: 613.57 })

  await openRoute(journey, 'casino')
  await tile(page, 'Copper Canyon').click()
  await press(gameFrame(page, 'Copper Canyon'), 'Spin')
  await gameFrame(page, 'Copper Canyon')
    .getByText(/You win|No win/)
    .waitFor()
  await note()
  await closeGame(page)
  await page.getByTestId('casino-search-bar').click()
  const search = page.getByRole('dialog', { name: 'Search' })
  await search.getByRole('textbox').fill('Serval')
  await search
    .getByText(/Serval/)
    .first()
    .waitFor()
  await note({ 'casino search': 'Serval' })
  await press(search, 'Close')

  const [game, other] = await openGames(journey)
  await winner(page, game!).click()
  await typeStake(page, '143.29')
  await pressPlace(page)
  await receipt(page).waitFor()
  await note({ stake: 143.29, 'new bet': sandbox.world.bets.openOf(account)[0]!.id })
  await press(receipt(page), 'Close')

  const myBets = await openMyBets(page)
  await myBets.getByRole('tab', { name: 'Cashout' }).click()
  await button(myBets, /^Cash Out: /)
    .first()
    .click(offCentre)
  await answerAlert(page, /cash out this bet/)
  await myBets.getByText(/^Cash Out success/).waitFor()
  await myBets.getByRole('tab', { name: 'Closed' }).click()
  await myBets
    .getByText(/^Payout: /)
    .first()
    .waitFor()
  await note()
  await press(myBets, 'Close')

  await openRoute(journey, `user/${account.id}`)
  await press(page, 'Chat')
  await page.getByPlaceholder('Type a message').fill('Tamarin')
  await note({ 'unsent chat message': 'Tamarin' })

  await openGames(journey)
  await winner(page, other!).click()
  await typeStake(page, '271.83')
  await note({ 'unplaced stake': 271.83 })

  await page.evaluate(() =>
    new BroadcastChannel('push').postMessage({
      data: { redirect: '/mybets' },
      notification: { body: 'Well done, Tamarin' },
    }),
  )
  await page.getByText('Well done, Tamarin').waitFor()
  await note({ 'push message': 'Tamarin' })
}

// The second layout has screens and stores of its own.
for (const profile of ['extras', 'layout-v2'])
  journey(
    `the next customer finds nothing of the last one in any store, storage or screen (${profile})`,
    async (journey) => {
      const { page, sandbox, control } = journey
      const { account, traces } = markAccount(sandbox.world)
      await control('prices', { running: false })
      await page.addInitScript(exposeExports)

      const seen = new Set<string>()
      async function note(more?: Traces) {
        Object.assign(traces, more)
        for (const { what } of await findTraces(page, traces)) seen.add(what)
      }
      await logIn(journey, first)
      await page.evaluate('appExports.startLateFeatures()')
      await visitEveryPage(journey, async () => {})
      await note({ 'session token': sandbox.world.accounts.sessions[0]!.token })
      if (profile === 'extras') await useFeatures(journey, account, note)
      // A trace that the app never held would prove nothing.
      assert.deepEqual(
        Object.keys(traces).filter((what) => !seen.has(what)),
        [],
      )

      await page.evaluate('appExports.loginStore.logout()')
      await loginOfHeader(page).waitFor()
      const findings = (await findTraces(page, traces)).map(({ what, where }) => ({
        what,
        where: `logged out: ${where}`,
      }))
      await logIn(journey, second)
      findings.push(...(await findTraces(page, traces)))
      await visitEveryPage(journey, async (name) => {
        for (const { what } of await findTraces(page, traces, 'screen')) findings.push({ what, where: `page ${name}` })
      })
      const leaks = findings.filter(isLeak)
      assert.equal(leaks.length, 0, leaks.map(({ what, where }) => `${what} in ${where}`).join('\n'))
    },
    { world: { profile } },
  )
