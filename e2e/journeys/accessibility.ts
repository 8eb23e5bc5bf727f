import assert from 'node:assert/strict'
import type { Locator, Page } from 'playwright-core'
import { journey } from '../journey'
import { openGames, receipt, winner } from '../steps/betting'
import { answerAlert, button, press } from '../steps/controls'
import { homeTeam } from '../steps/games'
import { login, openRegistration, step } from '../steps/registration'
import { accountButton, loginModal, openAs, submitLogin } from '../steps/session'

/** Reaches the control with the Tab key and presses it. */
async function pressByKey(page: Page, control: Locator, most = 40): Promise<void> {
  await control.waitFor()
  for (let step = 0; !(await control.evaluate((element) => element === document.activeElement)); step++) {
    assert.ok(step < most, `${control} is not reached with ${most} steps`)
    await page.keyboard.press('Tab')
  }
  await page.keyboard.press('Enter')
}

/** Resolves with what has the focus once it is somewhere. */
const focused = (page: Page) =>
  page
    .waitForFunction(() => {
      const control = document.activeElement
      return control !== document.body && (control?.ariaLabel || control?.textContent)
    })
    .then((name) => name.jsonValue().then(String))

journey('by keyboard alone, from the login to the receipt, the focus always has a place', async (test) => {
  const { page, control } = test
  const [game] = await openGames(test)
  await button(page, 'LOGIN').focus()
  await page.keyboard.press('Enter')
  await loginModal(page).locator(':focus').waitFor()
  await page.getByPlaceholder('Username').focus()
  await page.keyboard.type('alex')
  await page.keyboard.press('Tab')
  await page.keyboard.type('Sandbox123')
  await page.keyboard.press('Enter')
  await accountButton(page, 'alex').waitFor()
  await loginModal(page).waitFor({ state: 'detached' })
  // The button that opened the login is gone.
  assert.match(await focused(page), /^alex/)

  const link = page.getByRole('link', { name: /More Wagers/ }).first()
  await link.press('Enter')
  await page.getByRole('button', { name: 'Back' }).waitFor()
  await focused(page)
  await page.keyboard.press('Tab')
  assert.equal(await focused(page), 'Back')
  await page.keyboard.press('Enter')
  await link.and(page.locator(':focus')).waitFor()

  await winner(page, game!).press('Enter')
  await pressByKey(page, page.getByRole('button', { name: /^Betslip, 1/ }))
  await focused(page)
  await page.keyboard.press('Escape')
  assert.match(await focused(page), /^Betslip, 1/)
  await page.keyboard.press('Enter')
  const stake = page.getByRole('textbox', { name: /^Bet, / })
  await stake.focus()
  await page.keyboard.type('10')
  await control('next', { request: 'placeBets', reply: { Error: { code: 'BUSY' } } })
  await pressByKey(page, page.getByRole('button', { name: /^Place bet/ }))
  await page.getByRole('alert').filter({ hasText: /./ }).first().waitFor()
  assert.match(await focused(page), /^Place bet/)
  await pressByKey(page, button(page, 'Close this message'))
  await focused(page)

  // A key that is held down for too long presses once.
  await page.getByRole('button', { name: /^Place bet/ }).focus()
  await page.keyboard.down('Enter')
  await button(receipt(page), 'Close').and(page.locator(':focus')).waitFor()
  await page.keyboard.down('Enter')
  await page.keyboard.up('Enter')
  await pressByKey(page, button(receipt(page), 'Close'))
  await receipt(page).waitFor({ state: 'detached' })
  await focused(page)
})

journey('an account page that opens focuses its own title, and a field tells its hint', async (test) => {
  const { page } = test
  await openAs(test, 'alex', 'ACCOUNT_OVERVIEW')
  await page.getByRole('main').getByText('Deposit', { exact: true }).click()
  await page.getByRole('heading', { name: 'Deposit' }).and(page.locator(':focus')).waitFor()
  await page.getByRole('radio', { name: 'Debit card' }).click()
  const hintId = await page.getByLabel('Amount').getAttribute('aria-describedby')
  await page.locator(`[id="${hintId}"]`).getByText('Minimum deposit amount').waitFor()
})

journey(
  'each step of a registration takes the focus, and a refused one gives it to the first wrong field',
  async (test) => {
    const { page } = test
    await openRegistration(test)
    await press(page, 'CONTINUE')
    await answerAlert(page, 'complete or correct all the mandatory fields')
    assert.equal(await focused(page), 'Username')
    await step(page, login)
    await page.getByRole('heading').and(page.locator(':focus')).waitFor()
  },
)

journey("with the customer's own text spacing, team names in lists are whole", async (test) => {
  const { page } = test
  const [game] = await openGames(test)
  await winner(page, game!).waitFor()
  await page.addStyleTag({
    content: '* { letter-spacing: .12em !important; word-spacing: .16em !important; line-height: 1.5 !important }',
  })
  const row = page.getByRole('link', { name: homeTeam(game!).name }).first()
  const name = await row.getByText(homeTeam(game!).name, { exact: true }).elementHandle()
  await page.waitForFunction(
    ([link, text]) => {
      const footer = link!.parentElement!.nextElementSibling!
      const { bottom } = text!.getBoundingClientRect()
      return text!.scrollHeight <= text!.clientHeight && bottom <= footer.getBoundingClientRect().top
    },
    [await row.elementHandle(), name] as const,
  )
})

journey(
  'on a phone held sideways, the last button of a long alert is in reach',
  async (test) => {
    await submitLogin(test, 'lifetime')
    await answerAlert(test.page, 'Deposit Limit Exceeded', 'Deny')
  },
  { browser: { viewport: { width: 844, height: 390 } } },
)
