/*
 * Opens, restores, renews and ends sessions, and answers a few requests about the account behind
 * them. A login passes its checks in a fixed order: password, blockers, security answers, one-time
 * code; then a session is opened and described by loginReply, which single sign-on uses as well.
 * The handlers work directly on the account and session objects of the world, so a change made by
 * one is seen by the next request. Refused checks end the request through refuse, which the code
 * relies on not to return.
 */
import { record, text } from '@sandbox/http/parameters'
import { refuse, type Placeholder } from '@sandbox/http/Refusal'
import { service, type Service } from '@sandbox/http/service'
import { balanceOf, dollars, fundTypes, type Account } from '@sandbox/world/accounts/Account'
import { matches } from '@sandbox/world/accounts/digest'
import type { Session } from '@sandbox/world/accounts/Session'
import { leastStake } from '@sandbox/world/bets/limits'
import type { World } from '@sandbox/world/World'
import { statusOf } from './account'
import { demand, demandAnswers, demandPassword } from './secrets'

/**
 * The api routes confirm with this form, the baseApi route further down with the other.
 */
const ok = { Response: { status: 'OK' } }
const done = { status: 'SUCCESS' }

/** The account record returned by login and session restore. */
function loginReply(session: Session, world: World, site: string) {
  const { account } = session
  // A time-out that has run out, or ends at this very moment, is treated as none.
  const timeout = account.timeoutUntil && account.timeoutUntil > world.clock.now() ? account.timeoutUntil : undefined
  // The fields from statusOf are spread in the middle, so a field written after them would win
  // over one of the same name. Limits that have an effectiveFrom are left out of selfLimits.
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
      ...statusOf(account, site),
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

/**
 * The test may return any value, and a truthy one blocks the login. The weekly blocker uses this:
 * its text is both the reason to refuse and the placeholder sent along.
 */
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

const terms =
  'We have updated our terms and conditions. They explain how bets are settled, how bonuses work and how we keep your account safe. Please accept them to continue.'

/**
 * The terms are served by two routes that differ in their envelope.
 */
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
      // Any other value, or none, accepts the general terms.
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
      // Clears the flag that the login reply sends as depositLifetimeLimitExceeded.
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
    reads: { username: text, password: text, security: record, twoFaToken: text },
    answer({ world, site, params: { username, password, security, twoFaToken } }) {
      // Written with return so that TypeScript knows both values are present from here on.
      if (!username || !password) return refuse('USERNAME_EMPTY', 'Please enter username and password')
      const account = world.accounts.find(username)
      if (!account) return refuse('UNKNOWN_USERNAME', 'username does not exist')
      // Comes before the blockers, so that the state of an account is told only to somebody who
      // knows its password. It also counts wrong tries and refuses once there are five.
      demandPassword(account, () => matches(password, account.password))
      // There is no break, as refuse ends the loop. The order of loginBlockers therefore decides
      // which reason is given when several apply.
      for (const [applies, code, value, placeholders] of loginBlockers)
        if (applies(account, world)) refuse(code, value, placeholders?.(account))
      if (account.strongAuthentication) {
        // Leaving the answers out is how a client learns that they are needed, so it does not
        // count as a guess. The same goes for a missing code below.
        if (!security) return refuse('STRONG_AUTHENTICATION', 'Strong authentication enabled')
        demandAnswers(account, security)
      }
      if (account.twoFactor.enabled) {
        if (!twoFaToken) return refuse('INVALID_AUTH_TOKEN', 'Account token is required')
        // Has to come before the code is tried. If a login is sent twice, the first copy has spent
        // the code, and the second would otherwise be refused and counted as wrong. It gets the
        // session already opened.
        const opened = world.accounts.sessionByCode(account, twoFaToken)
        if (opened) return loginReply(opened, world, site)
        // Passed as a function because trying a code uses it up: demand does not call it once too
        // many wrong codes have been entered.
        const isRight = () => world.accounts.useCode(account, twoFaToken)
        demand(account, 'codes', isRight, 'INVALID_AUTH_TOKEN', '2FA Authentication Failure')
      }
      // Reached only after all checks have passed. The counts for the password, the answers and
      // the codes are reset by their own checks, but this one needs a full login.
      account.wrongGuesses.forgotten = 0
      // The code goes along with the new session, so that sessionByCode can find it for a second
      // copy of the request.
      return loginReply(world.accounts.open(account, twoFaToken), world, site)
    },
  }),
  service({
    name: 'singleSignOnLogin',
    at: 'POST api/singleSignOnLogin',
    session: 'needed',
    // Describes the session that the request came with; none is opened and the token is not
    // renewed.
    answer: ({ session, world, site }) => loginReply(session, world, site),
  }),
  ...(['POST', 'GET'] as const).map((method) =>
    service({
      name: 'logout',
      at: `${method} api/logout`,
      session: 'optional',
      answer({ session, world }) {
        // Logging out without a session is confirmed too, so repeating it does no harm.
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
    // The session is optional here because the handler itself explains a missing one.
    answer({ session, world, params }) {
      if (session)
        return {
          KeepAliveResponse: {
            sessionToken: world.accounts.renew(session),
            hlxGeoToken: session.geoTokens.at(-1),
            forceGeoCheck: world.location.needsCheck(session),
            sessionTimeMillis: world.clock.now() - session.startedAt,
          },
        }
      // The session is gone, so the token is read as a plain parameter to look up how it ended. A
      // daily limit and a suspension have their own codes; other reasons, and tokens that are not
      // known, end in NOT_LOGGED_IN.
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
      // Finding the text in the list also narrows its type, so that it can be used as a key of
      // wallets.
      const fundType = fundTypes.find((known) => known === params.fundsType)
      // Compared with undefined, because a wallet that holds zero does exist and can be chosen.
      if (!fundType || account.wallets[fundType] === undefined)
        return refuse('WALLET_NOT_FOUND', 'There is no such wallet')
      account.activeFundsType = fundType
      // Read after the switch, so the reply reflects the wallet just chosen.
      return { AccountBalance: balanceOf(account) }
    },
  }),
  service({
    name: 'getSportRadar',
    at: 'GET sportRadar',
    session: 'needed',
    // The scoreboard page sends this token back with its requests, and the scoreboard service
    // looks for it among the open sessions.
    answer: ({ session }) => ({ jwt: session.jwt }),
  }),
  ...termsServices,
]
