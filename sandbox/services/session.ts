import { anything, record, text } from '@sandbox/http/parameters'
import { refuse, refuseTyped, type Placeholder } from '@sandbox/http/Refusal'
import { service, type Service } from '@sandbox/http/service'
import { balanceOf, dollars, fundTypes, type Account } from '@sandbox/world/accounts/Account'
import { matches } from '@sandbox/world/accounts/digest'
import type { Session } from '@sandbox/world/accounts/Session'
import { leastStake } from '@sandbox/world/bets/limits'
import type { World } from '@sandbox/world/World'
import { statusOf } from './account'

const wrongPasswordsAllowed = 5
const wrongGuessesAllowed = 5
const ok = { Response: { status: 'OK' } }
const done = { status: 'SUCCESS' }

/** The account record returned by login and session restore. */
function loginReply(session: Session, world: World, provider: string) {
  const { account } = session
  const timeout = account.timeoutUntil && account.timeoutUntil > world.clock.now() ? account.timeoutUntil : undefined
  return {
    Login: {
      accountId: account.id,
      accountBalance: balanceOf(account),
      name: account.details.firstName,
      username: account.username,
      email: account.details.email,
      countryCode: account.details.address.countryCode2,
      minStake: dollars(leastStake),
      sessionToken: session.token,
      hlxGeoToken: session.geoTokens.at(-1),
      loginTime: session.startedAt,
      lastLoginTime: session.loginBefore,
      ...statusOf(account, provider),
      registrationDetailsUpdateRequired: account.mustUpdateRegistration,
      selfLimits: [
        // Clients check only the first entry for an active time-out.
        ...(timeout ? [{ name: 'timeout', value: timeout }] : []),
        ...account.selfLimits
          .filter(({ effectiveFrom }) => !effectiveFrom)
          .map(({ key, value }) => ({ name: key, value })),
      ],
      termsAndConditions: account.termsAccepted,
      termsAndConditionsForPayments: account.paymentTermsAccepted,
      twoFactorAuthEnabled: account.twoFactor.enabled,
      strongAuthenticationEnabled: account.strongAuthentication,
      depositLifetimeLimitExceeded: account.lifetimeLimitExceeded,
      triggerPopUpForAccountDetailsUpdate: account.mustReviewDetails,
      rgVideo: account.mustWatchVideo || undefined,
    },
  }
}

export function answersMatch(account: Account, security: Record<string, unknown> | undefined) {
  const given = (security?.Security ?? security) as Record<string, unknown> | undefined
  const more = Array.isArray(given?.additionalAnswers) ? given.additionalAnswers : []
  const answers = [given?.securityAnswer, ...more].map((answer) => (typeof answer === 'string' ? answer : ''))
  return account.questions.every(({ answer }, i) => matches((answers[i] ?? '').trim().toLowerCase(), answer))
}

/** Whether a guess at one of the account's secrets is right. After five wrong ones in a row none counts any more. */
function guess(account: Account, secret: keyof Account['wrongGuesses'], isRight: () => boolean) {
  if (account.wrongGuesses[secret] >= wrongGuessesAllowed) return 'ended'
  const right = isRight()
  account.wrongGuesses[secret] = right ? 0 : account.wrongGuesses[secret] + 1
  return right ? 'right' : 'wrong'
}

/** For requests that come with the password and need more than that. */
function demand(account: Account, secret: 'answers' | 'codes', isRight: () => boolean, code: string, value: string) {
  const result = guess(account, secret, isRight)
  if (result === 'ended') refuse('TOO_MANY_ATTEMPTS', `Too many wrong ${secret}. Please contact us.`)
  if (result === 'wrong') refuse(code, value)
}

export const demandAnswers = (account: Account, security: Record<string, unknown> | undefined) =>
  demand(account, 'answers', () => answersMatch(account, security), 'INVALID_CREDENTIALS', 'Invalid security answers')

function attempt(account: Account, password: string) {
  const blocked = () => refuse('INVALID_CREDENTIALS', 'Account is blocked', [{ name: 'remainingAttempts', value: 1 }])
  if (account.wrongPasswords >= wrongPasswordsAllowed) blocked()
  if (matches(password, account.password)) {
    account.wrongPasswords = 0
    return
  }
  account.wrongPasswords++
  const value = wrongPasswordsAllowed - account.wrongPasswords
  if (value === 0) blocked()
  refuse('INVALID_CREDENTIALS', 'Invalid credentials', [{ name: 'remainingAttempts', value }])
}

type LoginBlocker = [
  applies: (account: Account, world: World) => unknown,
  code: string,
  value: string,
  placeholders?: (account: Account) => Placeholder[],
]

/** Reasons to refuse a login despite a correct password. The first that applies is reported. */
const loginBlockers: readonly LoginBlocker[] = [
  [({ status }) => status === 'SUSPENDED', 'PERMISSIONS_ERROR', 'Account status is SUSPENDED'],
  [({ status }) => status === 'CLOSED', 'VALIDATION_ERROR', 'This account is closed.'],
  // An empty message makes clients use their own text.
  [({ status }) => status === 'EXCLUDED', 'VALIDATION_ERROR', ''],
  [
    ({ timeoutClosesLogin, timeoutUntil = 0 }, { clock }) => timeoutClosesLogin && timeoutUntil > clock.now(),
    'TIMEOUT_ERROR',
    '',
  ],
  [
    ({ oldPlatformPassword }) => oldPlatformPassword,
    'MIGRATED_USER_NEEDS_PASSWORD_CHANGE',
    'Your password has expired!',
  ],
  [({ dailySessionUsed }) => dailySessionUsed, 'DAILY_SESSION_LIMIT', 'Daily session limit reached'],
  [
    ({ weeklyActivity }) => weeklyActivity,
    'WEEKLY_ACTIVITY_LIMIT',
    'Weekly activity limit reached',
    ({ weeklyActivity = '' }) => [{ name: 'loginActivity', value: weeklyActivity }],
  ],
]

/** The account if name and password match; for requests made before login. */
function accountWith(world: World, username: string, password: string): Account | undefined {
  const account = world.accounts.find(username)
  if (!account || account.wrongPasswords >= wrongPasswordsAllowed) return undefined
  if (matches(password, account.password)) return account
  account.wrongPasswords++
  return undefined
}

const credentials = { username: text, password: text }

const codeRequest = (
  name: string,
  at: Service['at'],
  channel: 'message' | 'call',
  refuseAs: typeof refuse | typeof refuseTyped,
): Service =>
  service({
    name,
    at,
    session: 'none',
    reads: credentials,
    answer({ world, params }) {
      const account = accountWith(world, params.username, params.password)
      if (!account?.twoFactor.registered)
        return refuseAs('AUTH_FAILURE', 'This account is not registered for one-time codes')
      world.accounts.sendCode(account, channel)
      return done
    },
  })

const twoFactor: Service[] = [
  service({
    name: 'checkTwoFaStatus',
    at: 'GET baseApi/public/2fa/isRegisteredAuthy',
    session: 'none',
    reads: credentials,
    answer: ({ world, params }) => accountWith(world, params.username, params.password)?.twoFactor.registered ?? false,
  }),
  service({
    name: 'enableAccountTwoFa',
    at: 'POST baseApi/public/2fa/enable2FA',
    session: 'none',
    reads: { ...credentials, twoStepsVerificationEnabled: text },
    answer({ world, params }) {
      const account = accountWith(world, params.username, params.password)
      if (!account) return refuse('INVALID_CREDENTIALS', 'Invalid credentials')
      // Whoever has only the password must not get round the codes.
      if (params.twoStepsVerificationEnabled === 'false') return refuse('NOT_LOGGED_IN', 'Please log in')
      account.twoFactor = { enabled: true, registered: true }
      return done
    },
  }),
  codeRequest('requestTwoFactorSms', 'POST baseApi/public/2fa/request2FASmsToken', 'message', refuseTyped),
  codeRequest('requestTwoFactorCall', 'POST baseApi/public/2fa/request2FACallToken', 'call', refuse),
  service({
    name: 'enableTwoFa',
    at: 'POST baseApi/2fa/enable2FA',
    session: 'needed',
    reads: { twoStepsVerificationEnabled: text },
    answer({ session, params }) {
      const enabled = params.twoStepsVerificationEnabled !== 'false'
      session.account.twoFactor = { enabled, registered: enabled }
      return done
    },
  }),
  service({
    name: 'toggleStrongAuthentication',
    at: 'PUT baseApi/accounts/strong-authentication',
    session: 'needed',
    reads: { enable: text },
    answer({ session: { account }, params }) {
      const enable = params.enable !== 'false'
      if (enable && !account.questions.length)
        return refuse('NO_SECURITY_QUESTIONS', 'Set your security questions first')
      account.strongAuthentication = enable
      return done
    },
  }),
]

const unknownName = { code: 'UNKNOWN_USERNAME', message: 'username does not exist' }

const forgotten: Service[] = [
  service({
    name: 'checkSecurity',
    at: 'GET public/accounts/checkSecurity',
    session: 'none',
    reads: { username: text },
    answer({ world, params }) {
      const account = world.accounts.find(params.username)
      if (!account) return unknownName
      const [first, ...others] = account.questions.map(({ question }) => question)
      return {
        code: 'SUCCESS',
        message: 'SUCCESS',
        additionalSecurity: first !== undefined,
        securityQuestion: first,
        additionalSecurityQuestions: others,
      }
    },
  }),
  ...(['', '/ssn4'] as const).map((variant) =>
    service({
      name: 'forgotPassword',
      at: `POST public/accounts/forgotPassword${variant}`,
      session: 'none',
      reads: {
        username: text,
        ssn4: text,
        securityAnswer: text,
        additionalAnswers: anything,
      },
      answer({ world, params }) {
        const account = world.accounts.find(params.username)
        if (!account) return refuseTyped(unknownName.code, unknownName.message, unknownName)
        // No `errType`, or clients would show the refusal twice.
        const no = (message: string) => ({ code: 'INVALID_SECURITY', message })
        const result = guess(account, 'forgotten', () =>
          variant ? params.ssn4 === account.details.ssnLast4Digits : answersMatch(account, { ...params }),
        )
        if (result === 'ended') return no('Too many wrong answers. Please contact us.')
        if (result === 'wrong')
          return no(variant ? 'These digits are not the ones we know' : 'Security answers are not correct')
        world.accounts.sendLink(account, 'reset-password', world.site)
        return { code: 'SUCCESS', message: 'SUCCESS' }
      },
    }),
  ),
]

const terms =
  'We have updated our terms and conditions. They explain how bets are settled, how bonuses work and how we keep your account safe. Please accept them to continue.'

const termsServices: Service[] = [
  service({
    name: 'getTermsAndConditions',
    at: 'GET baseApi/accounts/terms-and-conditions',
    session: 'optional',
    answer: () => ({ text: terms }),
  }),
  service({
    name: 'getTermsAndConditions',
    at: 'GET api/getTermsAndConditions',
    session: 'optional',
    answer: () => ({ TermsAndConditions: { text: terms } }),
  }),
  service({
    name: 'acceptTermsAndConditions',
    at: 'GET api/acceptTermsAndConditions',
    session: 'needed',
    reads: { termsType: text },
    answer({ session: { account }, params }) {
      if (params.termsType === 'PAYMENTS') account.paymentTermsAccepted = true
      else account.termsAccepted = true
      return ok
    },
  }),
  service({
    name: 'acceptLifetimeDepositLimit',
    at: 'PUT baseApi/accounts/acceptLifetimeDepositLimit',
    session: 'needed',
    answer({ session: { account } }) {
      account.lifetimeLimitExceeded = false
      return done
    },
  }),
]

export const sessionServices: readonly Service[] = [
  service({
    name: 'login',
    at: 'POST api/login',
    session: 'none',
    reads: { ...credentials, security: record, twoFaToken: text },
    answer({ world, provider, params: { username, password, security, twoFaToken } }) {
      if (!username || !password) return refuse('USERNAME_EMPTY', 'Please enter username and password')
      const account = world.accounts.find(username)
      if (!account) return refuse('UNKNOWN_USERNAME', 'username does not exist')
      attempt(account, password)
      for (const [applies, code, value, placeholders] of loginBlockers)
        if (applies(account, world)) refuse(code, value, placeholders?.(account))
      if (account.strongAuthentication) {
        if (!security) return refuse('STRONG_AUTHENTICATION', 'Strong authentication enabled')
        demandAnswers(account, security)
      }
      if (account.twoFactor.enabled) {
        if (!twoFaToken) return refuse('INVALID_AUTH_TOKEN', 'Account token is required')
        const isRight = () => world.accounts.useCode(account, twoFaToken)
        demand(account, 'codes', isRight, 'INVALID_AUTH_TOKEN', '2FA Authentication Failure')
      }
      account.wrongGuesses.forgotten = 0
      return loginReply(world.accounts.open(account), world, provider)
    },
  }),
  service({
    name: 'singleSignOnLogin',
    at: 'POST api/singleSignOnLogin',
    session: 'needed',
    answer: ({ session, world, provider }) => loginReply(session, world, provider),
  }),
  ...(['POST', 'GET'] as const).map((method) =>
    service({
      name: 'logout',
      at: `${method} api/logout`,
      session: 'optional',
      answer({ session, world }) {
        if (session) world.accounts.end(session, 'LOGOUT')
        return ok
      },
    }),
  ),
  service({ name: 'maintenanceProbe', at: 'HEAD api/keepAlive', session: 'none', answer: () => undefined }),
  service({
    name: 'keepAlive',
    at: 'GET api/keepAlive',
    session: 'optional',
    reads: { sessionToken: text },
    answer({ session, world, params }) {
      if (session)
        return {
          KeepAliveResponse: {
            sessionToken: session.token,
            hlxGeoToken: session.geoTokens.at(-1),
            forceGeoCheck: world.location.needsCheck(session),
            sessionTimeMillis: world.clock.now() - session.startedAt,
          },
        }
      const reason = world.accounts.whyEnded(params.sessionToken)
      if (reason === 'LIMIT') return refuse('LOGIN_LIMIT_ERROR', 'Daily session limit reached')
      if (reason === 'LOCKED') return refuse('PERMISSIONS_ERROR', 'AccountLockedException: the account is suspended')
      return refuse('NOT_LOGGED_IN', 'Please log in')
    },
  }),
  service({
    name: 'getBalance',
    at: 'POST api/getBalance',
    session: 'needed',
    answer: ({ session }) => ({ AccountBalance: balanceOf(session.account) }),
  }),
  service({
    name: 'updateActiveWallet',
    at: 'POST api/updateActiveWallet',
    session: 'needed',
    reads: { fundsType: text },
    answer({ session: { account }, params }) {
      const fundType = fundTypes.find((known) => known === params.fundsType)
      if (!fundType || account.wallets[fundType] === undefined)
        return refuse('WALLET_NOT_FOUND', 'There is no such wallet')
      account.activeFundsType = fundType
      return { AccountBalance: balanceOf(account) }
    },
  }),
  service({
    name: 'getSportRadar',
    at: 'GET sportRadar',
    session: 'needed',
    answer: ({ session }) => ({ jwt: session.jwt }),
  }),
  ...twoFactor,
  ...forgotten,
  ...termsServices,
]
