import assert from 'node:assert/strict'
import { limitOf } from '@sandbox/world/accounts/limits'
import { journey, type Journey } from '../journey'
import { askForDepositLimit } from '../steps/askForDepositLimit'
import { typeStake } from '../steps/betting'
import { answerAlert, press } from '../steps/controls'
import { holdReplies } from '../steps/holdReplies'
import { mayUse } from '../steps/mayUse'
import {
  address,
  answerSecurity,
  email,
  enter,
  finishStepper,
  login,
  openRegistration,
  password,
  person,
  phone,
  ssn,
  step,
  terms,
} from '../steps/registration'
import { logIn, submitLogin } from '../steps/session'
import { slowDownCode, takeShifts } from '../tour/shifts'

async function assertVerified({ page, sandbox }: Journey): Promise<void> {
  await page
    .getByRole('button', { name: /\$0\.00/ })
    .first()
    .waitFor()
  const { details, registration } = sandbox.world.accounts.find('jose')!
  assert.deepEqual(
    [details.surname, details.dob, details.phone, details.address.postcode, registration.registrationStatus],
    ["O'Brien-Núñez", '1990-04-23', '+15015550142', '72202', 'COMPLETED'],
  )
}

journey(
  'registration: the stepper survives a taken name, a minor, a wrong state, a new release and a lost network',
  async (given) => {
    const { page, sandbox, control } = given
    const loadedAhead = page.waitForResponse(/LoginModal/)
    await openRegistration(given)
    await enter(page, login)
    // With it comes what the new customer sees.
    await loadedAhead
    await page.waitForLoadState('networkidle')
    await page.route(/\/js\//, (route) => route.fulfill({ status: 404 }))
    await step(page, { Username: 'alex' })
    await answerAlert(page, /This username is taken/)
    await page.getByText('This username is taken').waitFor()
    await step(page, { Username: 'jose' })

    await step(page, { ...person, ...email, 'D.O.B': `${new Date().getFullYear() - 19}-01-01` })
    await answerAlert(page, 'Please complete or correct')
    await page.getByText('less than 21 years old').waitFor()
    await step(page, person)

    await page.getByRole('heading', { name: 'Welcome, José' }).waitFor()
    await step(page, { ...phone, ...address, 'ZIP Code': '75201' })
    await answerAlert(page, 'Suggested State: Texas')
    await finishStepper(page, '8642')
    await page.getByRole('link', { name: 'Terms and Conditions' }).last().click()
    await page.getByRole('heading', { name: /terms/i }).first().waitFor()
    await page.goBack()
    await press(page, /^(register|join)/i)

    await control('next', { request: 'validateRegistrationFields', status: 502 })
    await press(page, 'Submit')
    await answerAlert(page, 'We could not reach the server')
    const stored = await page.evaluate(() => JSON.stringify([{ ...localStorage }, { ...sessionStorage }]))
    assert.ok(!stored.includes(password) && !stored.includes('"8642'))

    const before = sandbox.world.accounts.all.length
    await page.getByRole('button', { name: 'Submit' }).dblclick()
    await answerAlert(page, 'Success!')
    await assertVerified(given)
    assert.equal(sandbox.world.accounts.all.length, before + 1)
  },
  { alsoPlain: true, expected: /Failed to load resource/ },
)

journey('registration: a document check in another tab verifies the new customer', async (given) => {
  const { page } = given
  await openRegistration(given)
  await step(page, login)
  await step(page, { ...person, ...email })
  await finishStepper(page, '2222')
  await press(page, 'Submit')

  const opened = page.context().waitForEvent('page')
  await answerAlert(page, 'Verify Account', 'Verify Here')
  const check = await opened
  await press(check, 'Pass')
  await answerAlert(check, 'Passed Identification')
  await assertVerified(given)
  await page.getByRole('button', { name: 'Verify Now!' }).waitFor({ state: 'detached' })
})

journey(
  'registration: the single page, with an address lookup and a confirm page',
  async (given) => {
    const { page } = given
    await openRegistration(given)
    await enter(page, {
      ...login,
      ...person,
      ...email,
      ...phone,
      ...ssn('1234'),
      ...terms,
      'Search Address': '1840 river',
    })
    await press(page, /^1840 Riverside Drive/)
    await enter(page, { 'Street Address': 'Riverside Drive', Username: 'alex' })
    await answerSecurity(page)
    await press(page, 'Continue')
    await page.getByText('Little Rock').waitFor()
    await press(page, 'Create my account')
    await answerAlert(page, /This username is taken/)
    await page.getByText('This username is taken').waitFor()

    await step(page, { Username: 'jose' }, 'Continue')
    await press(page, 'Create my account')
    await answerAlert(page, 'Success!')
    await assertVerified(given)
  },
  { world: { profile: 'single-page-registration' } },
)

journey(
  'registration: a quick one is left half way, resumed, and ends with a document scan',
  async (given) => {
    const { page, sandbox } = given
    const next = 'Continue To Next Step'
    sandbox.world.identity.scanDelay = 1000
    await openRegistration(given)
    await step(page, { ...login, ...email }, next)
    await step(page, { ...person, ...phone }, next)
    await page.getByText('Step 3/6').waitFor()

    await page.reload()
    await press(page, 'Continue Registration')
    await step(page, address, next)
    await step(page, ssn('5555'), next)
    await answerSecurity(page)
    await press(page, next)
    await step(page, terms, 'Sign up')

    // Its link has led to another host.
    const check = page.frameLocator('iframe[title="Identity check"]')
    assert.equal(await mayUse(check, 'camera', 'microphone'), true)
    await press(check, 'Pass')
    await page.getByText('You are verified!').waitFor()
    await press(page, 'Close')
    await page.getByText("Congrats! You're activated!").waitFor()
    await assertVerified(given)
    assert.equal(sandbox.world.accounts.find('jose')!.questions.length, 2)
  },
  { world: { profile: 'quick-registration' } },
)

journey(
  'registration: a quick one goes on only with a deposit limit that the account then has',
  async (given) => {
    const { page, sandbox } = given
    const next = 'Continue To Next Step'
    await askForDepositLimit(sandbox)
    await openRegistration(given)
    await enter(page, { ...login, ...email })
    for (const limit of ['', '$50', '1,000']) {
      await step(page, { 'Max Deposit Limit Amount': limit }, next)
      await page.getByText('Please select an amount bigger than zero.').waitFor()
    }
    await step(page, { 'Max Deposit Limit Amount': '50' }, next)
    await page.getByText('Step 2/6').waitFor()
    assert.equal(limitOf(sandbox.world.accounts.find('jose')!, 'MONTHLY_DEPOSIT'), 50)
  },
  { world: { profile: 'quick-registration' } },
)

journey('registration: a wrong answer brings a second questionnaire, which verifies', async (given) => {
  const { page } = given
  const answerAll = async (choices: string[]) => {
    const questions = page.getByRole('dialog', { name: 'Please answer the following questions' })
    for (const label of choices)
      await questions.getByRole('combobox').filter({ hasText: label }).selectOption({ label })
    await questions.getByRole('button', { name: 'Verify Now!' }).click()
  }
  await submitLogin(given, 'unverified')
  await press(page, 'Verify Now!')
  await answerAll(['Mill Lane', 'Essex', 'A blue sedan'])
  await answerAll(['2019', 'Dana Reed'])
  await answerAlert(page, 'Passed Identification')
  await page.getByRole('button', { name: 'Verify Now!' }).waitFor({ state: 'detached' })
})

journey('registration: a bet refused for a missing document opens the upload', async (given) => {
  const { page, sandbox, control } = given
  await control('prices', { running: false })
  await submitLogin(given, 'papers')
  await page.getByRole('button', { name: /^papers, \$/ }).waitFor()
  await page.goto(`${given.home}#/sports/american_football`)
  await press(page, /[+-]\d{3}$/)
  await typeStake(page, '5')
  await press(page, /^Place bet/)

  await press(page, 'Submit And Finish')
  await page.getByText('You must select a file to upload.').waitFor()
  const chooser = page.waitForEvent('filechooser')
  await press(page, /^Upload your document/)
  await (await chooser).setFiles('src/brand/images/icon.png')
  await page.getByRole('button', { name: 'icon.png' }).waitFor()
  await press(page, 'Submit And Finish')
  await answerAlert(page, 'Your file has been uploaded.')
  await page.getByRole('dialog', { name: 'Upload your document' }).waitFor({ state: 'detached' })
  assert.equal(sandbox.world.accounts.find('papers')!.documents, 'GOOD')
})

// The last two have a segment of their own, with the other header.
for (const username of ['update', 'nomail', 'unverified', 'steps', 'layouts'])
  journey(`the page of ${username} stays in its place after a login and a reload`, async (test) => {
    const { page } = test
    await slowDownCode(page)
    const release = await holdReplies(page, '**/{getRegistration,registration-status,getRegistrationStatus}*')
    await logIn(test, username)
    await takeShifts(page)
    release()
    const seeStrip = async () => {
      await page.waitForLoadState('networkidle')
      if (username !== 'layouts') await page.getByRole('button', { name: /^(Update|Resend|Verify|Continue)/ }).waitFor()
    }
    await seeStrip()
    assert.deepEqual(await takeShifts(page), [])
    // The next start keeps the place of a strip that this one has shown.
    await page.reload()
    await seeStrip()
    assert.deepEqual(await takeShifts(page), [])
  })
