/*
 * Sends logins that fail through the real `loginStore` and checks what the customer sees and what
 * stays in the form. `login` runs an attempt, reopens the modal on an error and turns the refusal
 * into an alert, whose OK button may clear the form. Each case therefore looks at the password
 * twice, before and after OK. The store is one shared instance, so form state passes from case to
 * case.
 */
import { answerAlerts } from '@/session/test/server'
import { fakeServer } from '@/test/fakeServer'
import { installTexts } from '@/test/installTexts'
import { loginStore } from './loginStore'

// Jest hoists these calls above the imports, so the store already loads with the mocks.
jest.mock('@/platform/secureStorage')
jest.mock('@/platform/devWarn')

beforeAll(installTexts)
// A leftover code would make `showRefusal` treat a 2FA failure as a wrong code and offer another
// try.
beforeEach(() => loginStore.updateUser('twoFaToken', ''))

const attempts = (value: number) => [{ name: 'remainingAttempts', value }]

/** After OK the password is cleared if it was the cause, and kept otherwise. */
const [gone, kept] = ['', 'secret']

// The code alone does not decide the notice: VALIDATION_ERROR shows "Closed for good" as it is,
// but replaces "status=EXCL" and an empty value with the self-exclusion text.
test.each<[code: string, value: string, placeholders: object[], notice: string, password: string]>([
  [
    'INVALID_CREDENTIALS',
    'Invalid credentials',
    attempts(2),
    'Login Error: Invalid credentials entered, 2 attempts remaining',
    gone,
  ],
  ['INVALID_CREDENTIALS', 'Invalid answers', [], 'Login Error: Invalid credentials entered', gone],
  [
    'INVALID_CREDENTIALS',
    'Account is blocked',
    attempts(1),
    'Login Error: Your account is locked after too many failed attempts. Please contact customer service to have it unlocked.',
    gone,
  ],
  ['FAILED', 'Try another way', attempts(3), 'Login Error: Try another way', gone],
  ['FAILED', 'Try another way', [], 'Login Error: Please check your credentials.', gone],
  ['VALIDATION_ERROR', '', [], 'Login Error: This account is self-excluded.', gone],
  ['VALIDATION_ERROR', 'Closed for good', [], 'Login Error: Closed for good', gone],
  ['VALIDATION_ERROR', 'status=EXCL', attempts(2), 'Login Error: This account is self-excluded.', gone],
  ['TIMEOUT_ERROR', 'status=TO', attempts(2), 'Login Error: You are timed out.', gone],
  ['TIMEOUT_ERROR', '', [], 'Login Error: You are timed out.', gone],
  ['PERMISSIONS_ERROR', 'No', [], 'Login Error: This user does not have permission to login', gone],
  ['PERMISSIONS_ERROR', 'Account status is SUSPENDED', [], 'Login Error: Account status is SUSPENDED', gone],
  ['UNKNOWN_USERNAME', 'Who?', [], 'Login Error: username does not exist', gone],
  ['DAILY_SESSION_LIMIT', 'Enough for today', [], 'Login Error: Enough for today', gone],
  [
    'WEEKLY_ACTIVITY_LIMIT',
    'Limit',
    [{ name: 'loginActivity', value: '20 hours' }],
    'Login Error: Weekly Activity Limit - 20 hours',
    gone,
  ],
  ['INVALID_AUTH_TOKEN', 'Expired', [], 'Login Error: 2FA Authentication Failure ', kept],
  ['WEEKLY_ACTIVITY_LIMIT', '', [{ name: 'loginActivity', value: {} }], 'Login Error: Weekly Activity Limit - ', gone],
  ['NEW_CODE', 'A text of the operator', [], 'Login Error: A text of the operator', gone],
  ['NEW_CODE', '', [], 'Login Error: There was an error, please try again.', gone],
])('%s "%s" %j is shown as "%s"', async (code, value, placeholders, notice, password) => {
  fakeServer({ Error: { code, value, placeholders } })
  await loginStore.login('alex', 'secret')
  // The refusal itself clears nothing; that is left to the OK button.
  expect(loginStore.form.password).toBe('secret')
  // Comparing the whole list also proves that no second alert appeared.
  expect(answerAlerts('OK')).toEqual([notice])
  // `clearForm` replaces the whole form, then puts the username back.
  expect(loginStore.form).toMatchObject({ username: 'alex', password })
})

test('a missing reply is reported, and the input is kept', async () => {
  jest.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('Failed to fetch'))
  await loginStore.login('alex', 'secret')
  expect(answerAlerts('OK')).toEqual(['Login Error: Check your connection, or try again in a moment.'])
  // Here OK has no handler that clears, so the same input can be sent again.
  expect(loginStore.form).toMatchObject({ username: 'alex', password: 'secret' })
})
