/*
 * Presses the stepper's submit button against a simulated server and checks what the customer is
 * told, where the form stands and who ends up logged in. In the usual order, atStep fills the
 * shared registrationStore and builds a model, the sandbox is told how to answer, onSubmitStepper
 * runs, and answerAlerts or nextAlerts collects the messages. A forced or lost reply has to be
 * arranged before the press that should meet it. Some cases call register or the stores directly,
 * where no model is needed. Many cases wait with settled before they look at accountStore,
 * loginStore or the server's sessions, because the login goes on after the press has been
 * answered.
 */
import { openLogin } from '@/base/appStore'
import { closeRegistration } from '@/base/modalSlots'
import { verifyNowStore } from '@/registration/identity/verifyNowStore'
import { register, validateRegistrationFields } from '@/registration/store/registrationRequests'
import { registrationStore, type FormValues } from '@/registration/store/registrationStore'
import { recordOutlets } from '@/registration/test/recordOutlets'
import { fillForm, newCustomer, setFeatures, withRegistration } from '@/registration/test/setUp'
import { accountStore } from '@/session/account/accountStore'
import { registrationProgress } from '@/session/account/registrationProgress'
import { LoginModalModel } from '@/session/login/LoginModalModel'
import { loginStore } from '@/session/login/loginStore'
import { answerAlerts, holdAnswer, loseNextReply, nextAlerts, password, settled } from '@/session/test/server'
import { RegistrationModel } from './RegistrationModel'

jest.mock('@/platform/secureStorage')
jest.mock('@/platform/devWarn')

/**
 * Gives a function rather than the sandbox itself, so each test asks for the current one when it
 * runs.
 */
const sandbox = withRegistration()

/**
 * Builds the model last, because it takes its step from the store once, while it is constructed,
 * and only if the store's fields hold a password. With step 4 and values that include a password
 * it starts at 4; built before fillForm it would start at the first step.
 */
function atStep(step: number, values: FormValues): RegistrationModel {
  registrationStore.open()
  registrationStore.currentStep = step
  fillForm(registrationStore.formStore, values)
  return new RegistrationModel()
}

// The first press goes from step 1 to 2 although the entries of later steps are still empty. The
// second meets a reply that is invalid but names no field and has no suggestions key, which must
// neither block the step nor throw, so the model reaches 3. A second model also starts at 3, which
// shows that moveTo wrote the step to the store.
test('a step moves on although later fields are missing, also when the reply has no suggestions', async () => {
  const pm = atStep(1, { username: 'somebody', password: 'Tr1cky-Pass' })
  await pm.onSubmitStepper()
  const reply = { RegistrationValidationResult: { valid: false, errorFields: [] } }
  sandbox().world.forced.add({ request: 'validateRegistrationFields', times: 1, reply })
  await pm.onSubmitStepper()
  expect([pm.currentStep, new RegistrationModel().currentStep, answerAlerts()]).toEqual([3, 3, []])
})

// Each row spoils one entry of an otherwise complete customer and gives the step that holds the
// refused field. The ZIP code 75201 contradicts the state, so step 3 is shown with the suggested
// state as the message. The digits 9999 are refused under the name account, which belongs to no
// step, so the model stays at 6.
test.each([
  [{ username: 'alex' }, 1, 'username', 'This username is taken. Please choose another one.'],
  [{ email: 'alex@example.test' }, 2, 'email', 'Your account already exists. Please log in.'],
  [{ dob: '01/01/2020' }, 2, 'dob', 'You are not old enough to open an account.'],
  [{ postCode: '75201' }, 3, 'postCode', 'Suggested State: Texas'],
  [
    { ssnLast4Digits: '7777' },
    4,
    'ssnLast4Digits',
    'Your details do not match the records that we checked. Please review them and try again.',
  ],
  [
    { ssnLast4Digits: '9999' },
    6,
    'account',
    'We could not match your details. Please check them or contact customer service.',
  ],
])('%j at the last step leads back to step %d and is told once', async (changes, step, name, message) => {
  const pm = atStep(6, newCustomer(changes))
  await pm.onSubmitStepper()
  // Only the first error is compared, since its name shows that the server's field names were
  // turned into those of the form.
  expect([pm.currentStep, pm.registrationErrors?.[0]?.name]).toEqual([step, name])
  expect(answerAlerts()).toEqual([`Registration Error: ${message}`])
  // A refusal must leave the form open with its other entries, or the customer would have to type
  // everything again.
  expect([registrationStore.showRegisteration, registrationStore.fields.city]).toEqual([true, 'Little Rock'])
})

// The error on the ZIP code depends on more than that field. Changing the city to Dallas leaves it
// in place, and only the state TX, which the suggestion asked for, removes it.
test('choosing the suggested state takes the error off the ZIP code', async () => {
  const pm = atStep(6, newCustomer({ postCode: '75201' }))
  await pm.onSubmitStepper()
  answerAlerts()
  // No view is rendered here, so the test hands the model's errors to the form store itself, which
  // the Form component otherwise receives as apiErrors.
  pm.formStore.addApiErrors(pm.registrationErrors)
  const isRefused = () => pm.formStore.fields.get('postCode')?.apiError !== undefined
  pm.formStore.setAndValidateField('city', 'Dallas')
  expect(isRefused()).toBe(true)
  pm.formStore.setAndValidateField('state', 'TX')
  expect(isRefused()).toBe(false)
})

// A 504 does not tell whether the server made the account, so the message may claim neither
// success nor refusal.
test('a lost reply says that the account may exist', async () => {
  const pm = atStep(6, newCustomer())
  sandbox().world.forced.add({ request: 'register', times: 1, status: 504 })
  await pm.onSubmitStepper()
  expect(answerAlerts()).toEqual([expect.stringContaining('could not confirm that your account was created')])
})

// The first press loses its reply, and the second, with the same values, has to find out what
// became of the account. The digits choose the outcome: 1234 ends in success, 2222 in a request to
// verify, and 3333 in the same request with the questionnaire opened. In all three the new
// customer is logged in at the end.
test.each([
  ['1234', /^Success!/],
  ['2222', /^Verify Account: /],
  ['3333', /^Verify Account: /],
])('after a lost reply, the next press tells how it ended: the digits %s', async (digits, message) => {
  const values = newCustomer({ ssnLast4Digits: digits })
  const pm = atStep(6, values)
  loseNextReply('/register')
  await pm.onSubmitStepper()
  expect(answerAlerts()).toEqual([expect.stringContaining('could not confirm that your account was created')])
  await pm.onSubmitStepper()
  // The alert is answered by the label of its button, which differs between the two outcomes. The
  // login is awaited only afterwards.
  expect(await nextAlerts(digits === '1234' ? 'OK' : 'Verify Here')).toEqual([expect.stringMatching(message)])
  await settled()
  expect([accountStore.account?.username, verifyNowStore.showKba]).toEqual([values.username, digits === '3333'])
})

// One press reaches the server as two requests. The customer must hear of the account that was
// made, not of a name that is already taken by their own first request.
test('a registration that the browser sends twice is told as made', async () => {
  const values = newCustomer()
  const pm = atStep(6, values)
  sandbox().world.forced.add({ request: 'register', times: 1, resent: true })
  await pm.onSubmitStepper()
  expect(await nextAlerts('OK')).toEqual([expect.stringMatching(/^Success!/)])
  await settled()
  expect(accountStore.account?.username).toBe(values.username)
})

// After a repeated request, the answer that a name is taken may refer to the customer's own new
// account. These cases separate that from a name which really belongs to another person.
describe('a server that calls the new name taken', () => {
  const loseReply = () => loseNextReply('/register')
  const sendTwice = () => sandbox().world.forced.add({ request: 'register', times: 1, resent: true })
  // The void makes the hook return undefined instead of the assigned value.
  beforeEach(() => void (sandbox().world.isPlain = true))

  // The digits 2222 leave a check to be done, so the message differs from that for 1234 although
  // the account exists in both cases.
  test.each([
    ['a lost reply', '1234', loseReply, /now able to make your first deposit/],
    ['a lost reply, with a check left', '2222', loseReply, /not verified yet/],
    ['a request that the browser sends twice', '1234', sendTwice, /now able to make your first deposit/],
  ])('is not believed after %s', async (_, ssnLast4Digits, disturb, message) => {
    const values = newCustomer({ ssnLast4Digits })
    const pm = atStep(6, values)
    disturb()
    await pm.onSubmitStepper()
    // A lost reply ends the first press with an alert and needs a second press. A request sent
    // twice is settled within the first, where no alert is waiting yet and another press would be
    // one too many.
    if (answerAlerts().length) await pm.onSubmitStepper()
    expect(await nextAlerts('OK')).toEqual([expect.stringMatching(message)])
    await settled()
    // A single session on the server shows that finding out whose account it is and logging in do
    // not leave two sessions behind.
    expect([accountStore.account?.username, sandbox().world.accounts.sessions.length]).toEqual([values.username, 1])
  })

  // A login that asks for a token gives no session, yet here it must still count as a sign that
  // the account is the customer's own. The answer is forced for two login requests, and the test
  // ends with the login modal at enableTwoFa rather than with a logged-in account.
  test('is not believed either where the new customer needs a code to log in', async () => {
    const pm = atStep(6, newCustomer())
    sendTwice()
    const reply = { Error: { code: 'INVALID_AUTH_TOKEN', value: 'Account token is required' } }
    sandbox().world.forced.add({ request: 'login', times: 2, reply })
    await pm.onSubmitStepper()
    expect(await nextAlerts('OK')).toEqual([expect.stringMatching(/^Success!/)])
    await settled()
    expect([loginStore.showLoginModal, loginStore.twoFactor.twoFaStep]).toEqual([true, 'enableTwoFa'])
  })

  // The name is free when the server checks it and taken when the registration arrives. Holding
  // back the answer to the check opens that gap: the other account is created in it, and then the
  // answer is released. The refusal is then real and leads from step 6 to step 1.
  test('is believed when somebody else has just taken it', async () => {
    const values = newCustomer()
    const pm = atStep(6, values)
    const release = holdAnswer('validateRegistrationFields')
    const submitted = pm.onSubmitStepper()
    // Gives the request time to reach the server, so that the check is made before the name is
    // taken.
    await settled(200)
    sandbox().world.accounts.create(String(values.username), password)
    await release()
    await submitted
    expect([pm.currentStep, answerAlerts()]).toEqual([1, [expect.stringContaining('This username is taken')]])
  })
})

const reason = 'error.registration.'
/**
 * An empty name makes a refusal that points to no field. For example, refusal('', 'SYSTEM_ERROR')
 * gives the status ERROR and one error field with only its type filled in.
 */
const refusal = (name: string, errorType: string) => ({ status: 'ERROR', errorFields: [{ name, errorType }] })

// A copy of the request is refused, or the server has made the account before it looks at the person.
test.each<[string, { status?: number; reply: object }, boolean]>([
  ['excludes the person', { reply: refusal('', `${reason}user.excluded`) }, false],
  ['excludes the person by their address', { reply: refusal('email', `${reason}user.excluded`) }, false],
  [
    'excludes the person in words',
    { reply: { Error: { code: 'VALIDATION_ERROR', value: 'You are excluded' } } },
    false,
  ],
  ['does not know the person', { reply: { errType: 'BAD_CUSTOMER_MATCH' } }, false],
  ['has the name', { reply: { Error: { code: `${reason}duplicate.username` } } }, true],
  ['has the name, in words', { reply: { status: 'ERROR', errorFields: [{ errorMessage: 'Username in use' }] } }, true],
  ['has the phone number', { reply: refusal('', `${reason}cellphone.number.already.exist`) }, true],
  ['gives no reason', { reply: { status: 'ERROR' } }, true],
  ['has failed half way', { reply: { Error: { code: 'INTERNAL_SERVER_ERROR' } } }, true],
  ['names a failure of a field', { reply: refusal('', 'SYSTEM_ERROR') }, true],
  ['gives a reason with a 500', { status: 500, reply: refusal('', `${reason}user.excluded`) }, true],
])('where the account is there, a refusal that %s', async (_, refused, isCreated) => {
  // Calls register without a model, so the status is what the request function itself concludes
  // from the reply and from the account on the server.
  registrationStore.open()
  // The row is spread last and supplies the reply, and for the final row also the status 500. That
  // row carries the same reason as the first one but expects the opposite result, so a reason
  // counts only when it does not come with a server error.
  sandbox().world.forced.add({ request: 'register', times: 1, resent: true, ...refused })
  const { status } = await register(newCustomer())
  expect(status === 'SUCCESS').toBe(isCreated)
})

// Three registrations are sent with the same values: the first loses its reply, the second is
// refused for a reason that says nothing about the first, and the third must still succeed. The
// check in between has to report the values as valid although the name may by now belong to the
// customer's own account.
test('a refusal for another reason leaves a lost reply to the next press', async () => {
  const values = newCustomer()
  registrationStore.open()
  loseNextReply('/register')
  await register(values)
  sandbox().world.forced.add({ request: 'register', times: 1, reply: refusal('', 'BAD_CUSTOMER_MATCH') })
  await register(values)
  expect(await validateRegistrationFields(values)).toEqual({ valid: true })
  expect(await register(values)).toMatchObject({ status: 'SUCCESS' })
})

// After a refused name the code may try a login to learn whose account it is. With the form open
// that login meets a 503, uses up the forced reply and leaves 0 waiting, and the refusal is told.
// With the form closed no login is sent, so 1 is still waiting and nothing is told.
test.each([
  ['is told although the login gets no answer', false, [expect.stringContaining('This username is taken')], 0],
  ['asks for no login once the form is closed', true, [], 1],
])('a refusal %s', async (_, isClosed, alerts, waiting) => {
  const pm = atStep(6, newCustomer())
  const reply = refusal('username', `${reason}duplicate.username`)
  sandbox().world.forced.add({ request: 'register', times: 1, reply })
  const end = sandbox().world.forced.add({ request: 'login', times: 1, status: 503 })
  const release = holdAnswer('register')
  const submitted = pm.onSubmitStepper()
  // The registration must be under way before the form is closed; otherwise the case would only
  // show that nothing was sent.
  await settled(200)
  if (isClosed) registrationStore.abandon()
  await release()
  await submitted
  expect([answerAlerts(), sandbox().world.forced.waiting.length]).toEqual([alerts, waiting])
  // Called after the count, because in the closed case the forced login has not been used.
  end()
})

// There are two waits in a submission, and the form may be closed during either. Both must end
// without an alert and without a session, even if the server has already made the account.
test.each(['validateRegistrationFields', 'register'])(
  'a registration closed before the answer to "%s" logs nobody in and says nothing',
  async (request) => {
    const values = newCustomer()
    const pm = atStep(6, values)
    const release = holdAnswer(request)
    const submitted = pm.onSubmitStepper()
    await settled(200)
    registrationStore.abandon()
    await release()
    await submitted
    // Waits for longer than the other cases do, so that a delayed login or alert would show up
    // here.
    await settled(1100)
    // The server's sessions are read as well as accountStore, since a login whose result was
    // discarded would appear only there.
    const names = sandbox().world.accounts.sessions.map(({ account }) => account.username)
    expect([accountStore.account, answerAlerts(), names.includes(String(values.username))]).toEqual([null, [], false])
  },
)

// Closing the form discards the answer, not the account. The second atStep opens a new form with
// the same values, and that submission has to end in success instead of a taken name.
test('who has left while their account was being made gets it with the same registration later', async () => {
  const values = newCustomer()
  const pm = atStep(6, values)
  const release = holdAnswer('register')
  const submitted = pm.onSubmitStepper()
  await settled(200)
  registrationStore.abandon()
  await release()
  await submitted
  await atStep(6, values).onSubmitStepper()
  expect(await nextAlerts('OK')).toEqual([expect.stringMatching(/^Success!/)])
})

// The three patterns stand for the password, the SSN digits and a security answer. All places that
// hold entries are searched as one JSON text. The city survives, and since the password is gone
// the next model starts at step 1 instead of 4.
test('an abandoned form forgets its secrets, and starts over with the rest', () => {
  atStep(4, newCustomer({ ssnLast4Digits: '8642' }))
  registrationStore.abandon()
  const { fields, formStore, lastSecurityQuestions } = registrationStore
  expect(JSON.stringify([fields, formStore.getFormValues, lastSecurityQuestions])).not.toMatch(/Tr1cky|8642|Blue/)
  expect([fields.city, new RegistrationModel().currentStep]).toEqual(['Little Rock', 1])
})

// Abandoning at step 4 leaves that number in the store. The fetch of the new model replaces it
// with 1, so when a password has been typed and the form is closed by a link, the next model
// resumes at 1. Without that write, the password alone would bring back step 4.
test('an abandoned form that is begun again resumes where it is now, not where it was abandoned', () => {
  atStep(4, newCustomer())
  registrationStore.abandon()
  new RegistrationModel().fetch()
  registrationStore.setFields({ password: 'Tr1cky-Pass' })
  // A link of the form leads to a page.
  registrationStore.close()
  expect(new RegistrationModel().currentStep).toBe(1)
})

// The callback given to openLogin is meant for whoever logs in next. Going to the registration and
// closing it must drop the callback, so that a later login as alex does not run it.
test('who leaves the form by one of its links leaves no plan behind: the next login may be another person', async () => {
  const wanted = jest.fn()
  openLogin(wanted)
  new LoginModalModel().register()
  expect(registrationStore.showRegisteration).toBe(true)
  closeRegistration()
  loginStore.onLoginClick()
  await loginStore.login('alex', password)
  // Leaves time for a callback that would run with a delay, as the test has to show that it never
  // comes.
  await settled(600)
  expect([accountStore.account?.username, wanted.mock.calls.length]).toEqual(['alex', 0])
})

// Both calls start before either has an answer. The second finds isSubmitting already set and
// returns at once, so only one success is reported.
test('a double press makes one account, and no secret is kept afterwards', async () => {
  const values = newCustomer({ ssnLast4Digits: '8642', strongAuthentication: true })
  const pm = atStep(6, values)
  await Promise.all([pm.onSubmitStepper(), pm.onSubmitStepper()])
  expect(await nextAlerts('OK')).toEqual([expect.stringMatching(/^Success!/)])
  await settled()
  expect([accountStore.account?.username, registrationProgress.isCompleted]).toEqual([values.username, true])
  const { fields, formStore, lastSecurityQuestions } = registrationStore
  expect(JSON.stringify([fields, formStore.getFormValues, lastSecurityQuestions])).not.toMatch(/Tr1cky|8642|Blue/)
})

// The failed press matters as much as the successful one, because errors are tracked too and could
// carry the submitted values with them.
test('the password and the SSN digits reach no log, tracker or plain storage, whether it fails or succeeds', async () => {
  // Recording starts before the model is built, so nothing written during the filling of the form
  // is missed.
  const recorded = await recordOutlets()
  const pm = atStep(6, newCustomer({ ssnLast4Digits: '8642' }))
  sandbox().world.forced.add({ request: 'register', times: 1, status: 504 })
  await pm.onSubmitStepper()
  answerAlerts()
  await pm.onSubmitStepper()
  await nextAlerts('OK')
  await settled()
  // Finding register_error proves that the recorder works; without it the negative check below
  // would also pass on an empty record.
  expect([accountStore.isValidSession, recorded()]).toEqual([true, expect.stringContaining('register_error')])
  // The digits count only as a token of their own. A quoted 8642 is found, while 1718642 is not,
  // so a timestamp or an identifier that happens to contain them does not fail the test.
  expect(recorded()).not.toMatch(/Tr1cky|(?<![\w.:-])8642\b/)
})

test('a registration that needs a questionnaire logs in and offers it', async () => {
  await atStep(6, newCustomer({ ssnLast4Digits: '3333' })).onSubmitStepper()
  await settled()
  // The offer comes some time after the login, so a second, longer wait is needed before the alert
  // can be answered.
  await settled(2100)
  expect(answerAlerts('Verify Here')).toEqual([expect.stringMatching(/^Verify Account/)])
  expect(verifyNowStore.questionnaire?.questions).toHaveLength(3)
})

// The registration has succeeded but the login still needs a code, so registerLogin stays true
// while the modal is open. Closing the modal must reset it without logging anybody in, or a later
// login would be taken for the one that belongs to this registration.
test('with two-factor on, the login modal opens at its code step, and closing it ends the wait', async () => {
  setFeatures({ login: { twoFa: true } })
  await atStep(6, newCustomer({ ssnLast4Digits: '2222' })).onSubmitStepper()
  await settled()
  expect([loginStore.showLoginModal, loginStore.twoFactor.twoFaStep, loginStore.registerLogin]).toEqual([
    true,
    'enableTwoFa',
    true,
  ])
  loginStore.toggleLoginModal(false)
  await settled()
  expect([accountStore.account, loginStore.registerLogin]).toEqual([null, false])
})

// The offer of the document check has to survive the detour through the login modal. It appears
// only after the customer's own login, and registerLogin is false again by then.
test('with two-factor on, the document check is offered once the new customer has logged in', async () => {
  setFeatures({ login: { twoFa: true } })
  const values = newCustomer({ ssnLast4Digits: '2222' })
  await atStep(6, values).onSubmitStepper()
  await settled()
  await loginStore.login(String(values.username), String(values.password))
  await settled()
  await settled(2100)
  expect([answerAlerts(), loginStore.registerLogin]).toEqual([[expect.stringMatching(/^Verify Account/)], false])
})
