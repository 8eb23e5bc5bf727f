/*
 * Serves the account endpoints for changing a password, two-factor codes, strong authentication,
 * forgotten passwords and closing an account. Services that need a session act on the account of
 * that session, while the others find the account by username, or by username and password through
 * accountWith. The lists twoFactor and forgotten are spread into the exported array at the end. A
 * request passes its checks first and changes the account last, so a refused one leaves the fields
 * set here as they were.
 */
import { anything, record, text } from '@sandbox/http/parameters'
import { refuse, refuseTyped } from '@sandbox/http/Refusal'
import { service, type Call, type Service } from '@sandbox/http/service'
import { digest, matches } from '@sandbox/world/accounts/digest'
import { goodPassword } from '@sandbox/world/registration/fieldChecks'
import { accountWith, answersMatch, demandAnswers, demandPassword, guess } from './secrets'

/**
 * One object serves as the reply of many services, so nobody may alter it.
 */
const done = { status: 'SUCCESS' }

const passwords = { oldPassword: text, newPassword: text, security: record }

/**
 * Both password endpoints run this. No return follows the calls of refuse, so the function counts
 * on refuse to throw; otherwise a suspended account would still get its new password.
 */
function changePassword({ world, session, params }: Call<typeof passwords, 'needed'>) {
  const { account } = session
  const { oldPassword, newPassword, security } = params
  if (account.status === 'SUSPENDED') refuse('ACCOUNT_SUSPENDED', 'Account status is SUSPENDED')
  // A browser sends the request again when the connection breaks, and by then the old password is the one before.
  const isCopy =
    account.oldPassword !== undefined &&
    matches(oldPassword, account.oldPassword) &&
    matches(newPassword, account.password)
  // After a change from A to B the account holds A as oldPassword and B as password. A repeated
  // request still sends A as the old one, so isCopy has to count as a match here.
  demandPassword(account, () => isCopy || matches(oldPassword, account.password))
  // Going on would overwrite oldPassword with the digest of the new password, and the next repeat
  // would no longer be recognised as a copy.
  if (isCopy) return
  demandAnswers(account, security)
  if (!goodPassword.test(newPassword)) refuse('VALIDATION_ERROR', 'The new password is too weak')
  // Has to run before the next assignment, because isCopy needs the digest of the replaced
  // password to recognise a repeat.
  account.oldPassword = account.password
  account.password = digest(newPassword)
  // Logs out anyone who knew the old password.
  world.accounts.endAll(account, 'LOGOUT', session)
}

const credentials = { username: text, password: text }

/**
 * Builds the services that send a code. They share the checks and differ in path, channel and in
 * the function that shapes the refusal.
 */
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
      // Wrong credentials and an account without registration get the same refusal, since the
      // optional chain yields undefined for a missing account.
      if (!account?.twoFactor.registered)
        return refuseAs('AUTH_FAILURE', 'This account is not registered for one-time codes')
      // A falsy result means that no code went out, which the customer is told as having asked too
      // often.
      if (!world.accounts.sendCode(account, channel))
        return refuseAs('AUTH_FAILURE', 'You have asked for too many codes. Please try again in an hour.')
      return done
    },
  })

const twoFactor: Service[] = [
  service({
    name: 'checkTwoFaStatus',
    at: 'GET baseApi/public/2fa/isRegisteredAuthy',
    session: 'none',
    reads: credentials,
    // Without a matching account the answer is false, the same as for an account that never
    // registered.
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
      // Any value but the exact text 'false' ends up here and switches the codes on.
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
      // Switching off clears registered as well, so requests for a code are refused until the
      // customer enables the codes again.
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
      // Only switching on needs security questions; switching off works without them.
      if (enable && !account.questions.length)
        return refuse(
          'NO_SECURITY_QUESTIONS',
          'Your account has no security questions yet. Customer service can set them.',
        )
      account.strongAuthentication = enable
      return done
    },
  }),
]

/**
 * checkSecurity returns this as an ordinary reply, while forgotPassword hands it to refuseTyped as
 * the third argument.
 */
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
      // With three questions the first goes into securityQuestion and the other two into the list.
      // With none, first is undefined, additionalSecurity is false and the list is empty.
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
      // The path that ends in /ssn4 compares the last four digits, the other one the security
      // answers. Wrong input is an ordinary reply with a code, whereas an unknown username goes
      // through refuseTyped.
      answer({ world, params }) {
        const account = world.accounts.find(params.username)
        if (!account) return refuseTyped(unknownName.code, unknownName.message, unknownName)
        // No `errType`, or clients would show the refusal twice.
        const no = (message: string) => ({ code: 'INVALID_SECURITY', message })
        // The comparison is passed as a function, so guess runs it and reports the outcome. Any
        // result besides 'ended' and 'wrong' leads on to the link.
        const result = guess(account, 'forgotten', () =>
          variant ? params.ssn4 === account.details.ssnLast4Digits : answersMatch(account, { ...params }),
        )
        if (result === 'ended') return no('Too many wrong answers. Please contact us.')
        if (result === 'wrong')
          return no(variant ? 'These digits are not the ones we know' : 'Security answers are not correct')
        // The password itself stays as it is; this step only sends the link.
        world.accounts.sendLink(account, 'reset-password', world.site)
        return { code: 'SUCCESS', message: 'SUCCESS' }
      },
    }),
  ),
]

export const accountSecurityServices: readonly Service[] = [
  service({
    name: 'changePasswordByUsername',
    at: 'POST baseApi/change-password-by-username',
    session: 'needed',
    reads: passwords,
    // Shares changePassword with the service below and differs from it only in path and reply.
    answer(call) {
      changePassword(call)
      return '' as const
    },
  }),
  service({
    name: 'changePasswordByUsername',
    at: 'POST api/changePasswordByUsername',
    session: 'needed',
    reads: passwords,
    answer(call) {
      changePassword(call)
      return done
    },
  }),
  service({
    name: 'closePunterAccount',
    at: 'PUT baseApi/accounts/closePunterAccount',
    session: 'needed',
    answer({ world, session: { account } }) {
      // Again no return follows, so refuseTyped has to throw to keep an account with open bets
      // from being closed.
      if (account.openBets) refuseTyped('OPEN_BETS', 'Your account can be closed once all your bets are settled.')
      account.status = 'CLOSED'
      world.accounts.logOff(account, 'CLOSED')
      return done
    },
  }),
  ...twoFactor,
  ...forgotten,
]
