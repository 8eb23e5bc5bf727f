/*
 * Drives the model of the stepwise registration against a simulated server and checks what the
 * stores, the alerts and the server's accounts hold afterwards. Most tests open a filled form,
 * arrange a disturbance such as a lost reply or a forced status, press submit and then read the
 * results. The model and the tests share the same store singletons, so a login or a closed modal
 * in a test reaches the model just as it would in the app. Disturbances are arranged before the
 * press they are meant for, and alerts are collected with answerAlerts, which also clears them for
 * the next check.
 */
import { segmentTracker } from '@/base/tracking/segmentTracker'
import { registrationApi } from '@/net/requests/registration'
import { registrationStore } from '@/registration/store/registrationStore'
import { recordOutlets } from '@/registration/test/recordOutlets'
import { fillForm, newCustomer, setFeatures, withRegistration } from '@/registration/test/setUp'
import { accountStore } from '@/session/account/accountStore'
import { registrationProgress } from '@/session/account/registrationProgress'
import { loginStore } from '@/session/login/loginStore'
import { answerAlerts, holdAnswer, loseNextReply, password, settled } from '@/session/test/server'
import { MultiStepRegistrationModel } from './MultiStepRegistrationModel'
import { multiPageSteps, singlePage } from './quickSteps'

jest.mock('@/platform/secureStorage')
jest.mock('@/platform/devWarn')

const sandbox = withRegistration()

/** A model whose form holds every field that the sandbox shows. */
function openFilled(values = newCustomer()): MultiStepRegistrationModel {
  registrationStore.open()
  const pm = new MultiStepRegistrationModel()
  // Each shown field first gets an empty entry and the given values are laid over it, so a field
  // that newCustomer does not know is still present in the form.
  const shown = pm.steps.flatMap(({ fields }) => fields.map(({ name }) => [name, '']))
  fillForm(pm.formStore, { ...Object.fromEntries(shown), ...values })
  return pm
}

// Email has order 2 and city 12, so comparing them as text would put city first. Phase 3 becomes
// the second step because phase 2 has no fields. Title has no phase: it is left out of the steps
// but comes last on the single page. The two deposit limit settings yield no field in either list.
test('steps go by phase and then by order, whatever the number of digits', () => {
  const settings = {
    city: true,
    cityPhase: 1,
    cityDisplayOrder: 12,
    dob: true,
    dobPhase: 3,
    dobDisplayOrder: 1,
    email: true,
    emailPhase: 1,
    emailDisplayOrder: 2,
    title: true,
    maxDepositLimitPeriod: true,
    maxDepositLimitAmount: true,
  }
  expect(multiPageSteps(settings).map(({ title, fields }) => [title, ...fields.map(({ name }) => name)])).toEqual([
    ['Opening an Account...', 'email', 'city'],
    ['Welcome', 'dob'],
  ])
  expect(singlePage(settings).map(({ name }) => name)).toEqual(['email', 'city', 'dob', 'title'])
})

// UNVERIFIED covers two outcomes, so the status alone would not tell them apart. For 5555 the
// outcome names documentVerifyUrl and showOutcome opens the status view; for 6666 it names
// kycSoftReject, and showOutcome returns before its alert.
test.each([
  ['1234', 'COMPLETED', false, [expect.stringMatching(/^Success!/)]],
  ['5555', 'UNVERIFIED', true, []],
  ['6666', 'UNVERIFIED', false, []],
  ['9999', '', false, [expect.stringContaining('your details. Please contact customer service.')]],
])('the digits %s end with the status "%s"', async (ssnLast4Digits, status, showsScan, alerts) => {
  const pm = openFilled(newCustomer({ ssnLast4Digits }))
  // The loop takes the list of steps once, so the number of presses stays fixed even when a press
  // changes the session or the position.
  for (const _ of pm.steps) {
    await pm.onSubmit()
    await settled()
  }
  expect([
    registrationProgress.registrationStatus,
    registrationStore.showStatusView,
    registrationStore.showRegisteration,
  ]).toEqual([status, showsScan, false])
  expect(answerAlerts()).toEqual(alerts)
})

// With the reply lost, saveStep asks readOutcome for the result. A finished and completed status
// gives an empty list and so the success alert, DOCV gives documentVerifyUrl, and a finished but
// not completed one gives kycSoftReject.
test.each([
  ['1234', false, [expect.stringMatching(/^Success!/)]],
  ['5555', true, []],
  ['6666', false, []],
])('the digits %s have their outcome although the last reply is lost', async (ssnLast4Digits, showsScan, alerts) => {
  const pm = openFilled(newCustomer({ ssnLast4Digits }))
  for (const _ of pm.steps) {
    // The position is read before the press, since the press moves it. Losing an earlier step's
    // reply would test something else: readOutcome returns undefined while steps are left.
    if (pm.isLastStep) loseNextReply('/updateRegister')
    await pm.onSubmit()
    await settled()
  }
  expect([registrationStore.showStatusView, registrationStore.showRegisteration]).toEqual([showsScan, false])
  expect(answerAlerts()).toEqual(alerts)
})

test('a press with a wrong entry sends nothing and focuses that field', async () => {
  const pm = openFilled()
  const focused: string[] = []
  // Three inputs are registered so that the result shows which one was chosen: only email may
  // appear, although username stands before it.
  for (const name of ['username', 'email', 'password']) pm.formStore.setInput(name, { focus: () => focused.push(name) })
  pm.formStore.setAndValidateField('email', 'jose@', pm.validation?.email)
  await pm.onSubmit()
  expect([focused, accountStore.account, answerAlerts()]).toEqual([['email'], null, []])
})

test('the first step waits for its login, and the next press neither makes nor reports a second account', async () => {
  const track = jest.spyOn(segmentTracker, 'trackEvent')
  // Only reports that carry the campaign parameter count, which leaves out other tracked events.
  const reports = () => track.mock.calls.filter(([, facts]) => facts?.utm_source === 'mail')
  const pm = openFilled()
  registrationStore.set({ registerParams: { utm_source: 'mail' } })
  // The account is created, but its login fails once. The model then keeps the name in its created
  // member, and the next press with the same name skips quickRegister and goes straight to the
  // login.
  sandbox().world.forced.add({ request: 'login', times: 1, status: 502 })
  await pm.onSubmit()
  expect([pm.currentStep, answerAlerts().length]).toEqual([0, 1])
  await settled(1100)
  // The report is made although the login failed, and the parameters are cleared with it. The
  // second press finds the name already created and skips that block, so the count below stays at
  // one.
  expect([registrationStore.registerParams, reports()]).toMatchObject([undefined, [['Registration Succeeded', {}]]])
  await pm.onSubmit()
  expect([pm.currentStep, answerAlerts()]).toEqual([1, []])
  await settled(1100)
  expect(reports()).toHaveLength(1)
})

// The model still remembers the account it made, but the session now belongs to another customer.
// The modal must close and the typed fields must go, or they could be saved to that customer's
// account.
test('after a failed first login, a login as somebody else ends the registration', async () => {
  const pm = openFilled()
  sandbox().world.forced.add({ request: 'login', times: 1, status: 502 })
  await pm.onSubmit()
  answerAlerts()
  // This login goes through the login store and not through the model, as one from the login form
  // would.
  await loginStore.login('alex', password)
  expect([accountStore.account?.username, registrationStore.showRegisteration, registrationStore.fields.email]).toEqual(
    ['alex', false, undefined],
  )
})

/**
 * Wrapped in a function so that the loss is arranged inside the test, after the form is open, and
 * not while the table of cases is built.
 */
const loseReply = () => loseNextReply('/quickRegister')

test.each([
  ['its reply is lost', false, loseReply],
  ['its reply is lost, and the server calls its name taken', true, loseReply],
  [
    'the browser sends it twice',
    false,
    () => sandbox().world.forced.add({ request: 'quickRegister', times: 1, resent: true }),
  ],
])('the second step follows the first although %s', async (_, isPlain, disturb) => {
  sandbox().world.isPlain = isPlain
  const pm = openFilled()
  disturb()
  await pm.onSubmit()
  // A second press is made only if the first one raised an alert. After a press that succeeded
  // there is a session, so another would save the second step and move the position past 1.
  if (answerAlerts().length) await pm.onSubmit()
  expect([pm.currentStep, accountStore.isValidSession, answerAlerts()]).toEqual([1, true, []])
})

// The form's password is not that of this account, so trying to log in with the taken name would
// raise its count of wrong passwords. The count of 0 shows that no such attempt reached the
// server.
test("a name that another customer has costs none of that account's login attempts", async () => {
  const pm = openFilled()
  pm.formStore.setAndValidateField('username', 'alex')
  await pm.onSubmit()
  expect([pm.currentStep, answerAlerts().length, sandbox().world.accounts.find('alex')!.wrongPasswords]).toEqual([
    0, 1, 0,
  ])
})

test.each(['quickRegister', 'login'])('closed before the answer to "%s", it logs nobody in', async (request) => {
  const pm = openFilled()
  const release = holdAnswer(request)
  const submitted = pm.onSubmit()
  // The wait lets the held request get under way. In the login case quickRegister has to be
  // answered first.
  await settled(200)
  registrationStore.abandon()
  // The answer is released before the submit is awaited, because the submit can't end while its
  // request is held.
  await release()
  await submitted
  expect([accountStore.account, answerAlerts()]).toEqual([null, []])
})

test('a returning customer resumes with the saved details, and a failed step stays', async () => {
  await loginStore.login('steps', password)
  await settled()
  const pm = new MultiStepRegistrationModel()
  await pm.fetch()
  expect([pm.currentStep, registrationStore.fields.city]).toEqual([2, 'Newark'])
  // The press validates the form first, so the saved details have to be in it or no request would
  // be sent.
  fillForm(pm.formStore, registrationStore.fields)
  sandbox().world.forced.add({ request: 'updateRegister', times: 1, status: 502 })
  await pm.onSubmit()
  // The failed save makes saveStep look for an outcome, but steps are left, so it finds none and
  // refuses. The position stays at 2.
  expect([pm.currentStep, answerAlerts()]).toEqual([2, [expect.stringContaining('could not reach the server')]])
})

test("an update takes the login's record where no newer one can be read, and else waits for one", async () => {
  const { forced } = sandbox().world
  const open = async () => {
    registrationStore.open()
    const pm = new MultiStepRegistrationModel()
    // The failures cover repeated requests within the fetch, and mend withdraws those that are
    // left, so that the later reload gets through.
    const mend = forced.add({ request: 'getRegistration', times: 9, status: 500 })
    await pm.fetch()
    mend()
    return pm
  }
  await loginStore.login('update', password)
  await settled()
  // The request fails here too, but the record from the login is still held, and
  // checkQuickRegisterStatus throws only when there is no record.
  expect([(await open()).details.hasFailed, registrationStore.fields.surname]).toEqual([false, expect.any(String)])
  registrationStore.abandon()
  registrationStore.clearForm()
  // Clearing the record takes away the fallback, so the same failure now counts as one and the
  // fields stay empty.
  registrationStore.record.clear()
  const pm = await open()
  expect([pm.details.hasFailed, registrationStore.fields.surname]).toEqual([true, undefined])
  await pm.details.reload()
  expect([pm.details.hasFailed, registrationStore.fields.surname]).toEqual([false, expect.any(String)])
})

test('an update that is opened again has what was typed, and the rest as the record is by then', async () => {
  await loginStore.login('update', password)
  await settled()
  // This is the server's own object, so changing it below acts like a correction made elsewhere
  // between the two openings.
  const { details } = sandbox().world.accounts.find('update')!
  const open = async () => {
    registrationStore.open()
    await new MultiStepRegistrationModel().fetch()
    const { surname, city, street } = registrationStore.fields
    return [surname, city, street]
  }
  await open()
  // Street now differs from what the record filled in and counts as typed. Surname differs as
  // well, but it is locked, so the record wins.
  registrationStore.setFields({ street: 'Elm Street', surname: 'Typed before it was locked' })
  registrationStore.abandon()
  details.surname = 'Corrected'
  details.address.city = 'Trenton'
  expect(await open()).toEqual(['Corrected', 'Trenton', 'Elm Street'])
})

test('an update with missing fields is told, and a saved one closes the modal', async () => {
  await loginStore.login('update', password)
  await settled()
  const pm = openFilled(newCustomer())
  // The status says SUCCESS, yet the list of missing fields is not empty, and saveUpdate takes
  // that as a refusal. The server's name postcode becomes the form's postCode, without which the
  // error would match no field.
  const reply = { Response: { status: 'SUCCESS', missingRequiredFields: ['postcode'] } }
  sandbox().world.forced.add({ request: 'updateRegistration', times: 1, reply })
  await pm.onSubmit()
  expect([pm.registrationErrors?.[0]?.name, answerAlerts().length]).toEqual(['postCode', 1])
  await pm.onSubmit()
  // Pressing OK is what closes the modal and clears the form, so the store is read only after this
  // line.
  expect(answerAlerts('OK')).toEqual(['Success: Changes saved'])
  const { updateRegistration, showRegisteration, fields } = registrationStore
  expect([updateRegistration, showRegisteration, fields.city]).toEqual([false, false, undefined])
})

test('an update changes only the consent that the customer withdraws, even before the stored ones are read', async () => {
  setFeatures({ registration: { communicationConsentShort: true } })
  const account = sandbox().world.accounts.find('update')!
  account.mustUpdateRegistration = true
  // Object.assign returns the account's own conditions, so this name shows later changes on the
  // server, while the copy below keeps the state before the update.
  const conditions = Object.assign(account.conditions, { offersEmail: true, offersSms: true, offerPromotion: true })
  await loginStore.login('update', password)
  await settled()
  const before = { ...conditions }
  const pm = openFilled(newCustomer())
  // The status with the stored consents comes 200 ms late, and the fetch is not awaited before the
  // press, so the press happens while they are still unknown.
  sandbox().world.forced.add({ request: 'getRegistrationStatus', times: 1, delayMs: 200 })
  const opened = pm.fetch()
  registrationStore.set({ offerSms: false })
  await pm.onSubmit()
  await opened
  expect([answerAlerts(), conditions]).toEqual([['Success: Changes saved'], { ...before, offersSms: false }])
})

test.each([true, false])(
  'a new customer who ticks no consent gives none (one box for all: %s)',
  async (communicationConsentShort) => {
    const pm = openFilled()
    await pm.onSubmit()
    await settled()
    // The login has brought the account's own.
    setFeatures({ registration: { communicationConsentShort } })
    const sent = jest.spyOn(registrationApi, 'updateRegister').mockClear()
    // Presses go on until a request marks the registration as finished. The spy was cleared
    // before, so the body checked is that of the last step.
    while (!sent.mock.lastCall?.[0].includes('FINISHED')) await pm.onSubmit()
    const offers = { offerEmail: false, offerSms: false }
    const others = { offerPhone: false, offerSnailMail: false, offerPromotion: false }
    expect(JSON.parse(sent.mock.lastCall![0]).contactConditions).toEqual(
      communicationConsentShort ? { ...offers, ...others } : offers,
    )
  },
)

test('the password and the SSN digits reach no log, tracker or plain storage', async () => {
  // Recording starts before the model exists, so that output from its first moment on is covered.
  const recorded = await recordOutlets()
  const pm = openFilled(newCustomer({ ssnLast4Digits: '8642' }))
  sandbox().world.forced.add({ request: 'updateRegister', times: 1, status: 504 })
  // One press more than there are steps, because the forced 504 may cost one.
  for (let press = 0; press <= pm.steps.length; press++) await pm.onSubmit()
  // Completion shows that every step ran, and the recorded error event shows that the recording
  // works. Without both, finding no secret would prove little.
  expect([registrationProgress.isCompleted, recorded()]).toEqual([true, expect.stringContaining('register_error')])
  // The digits count only when they stand alone: "8642" in quotes matches, while 18642, 0.8642 and
  // 86420 do not, so longer numbers that happen to contain them raise no false alarm.
  expect(recorded()).not.toMatch(/Tr1cky|(?<![\w.:-])8642\b/)
  await settled()
})
