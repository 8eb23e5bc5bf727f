import { record, text } from '@sandbox/http/parameters'
import { refuse, refuseTyped } from '@sandbox/http/Refusal'
import { service, type Call, type Service } from '@sandbox/http/service'
import { digest, matches } from '@sandbox/world/accounts/digest'
import { goodPassword } from '@sandbox/world/registration/fieldChecks'
import { demandAnswers } from './session'

const done = { status: 'SUCCESS' }

const passwords = { oldPassword: text, newPassword: text, security: record }

function changePassword({ world, session, params }: Call<typeof passwords, 'needed'>) {
  const { account } = session
  const { oldPassword, newPassword, security } = params
  // A browser sends the request again when the connection breaks, and by then the old password is refused.
  if (account.oldPassword && matches(oldPassword, account.oldPassword) && matches(newPassword, account.password)) return
  if (account.status === 'SUSPENDED') refuse('ACCOUNT_SUSPENDED', 'Account status is SUSPENDED')
  if (!matches(oldPassword, account.password)) refuse('INVALID_CREDENTIALS', 'Invalid credentials')
  demandAnswers(account, security)
  if (!goodPassword.test(newPassword)) refuse('VALIDATION_ERROR', 'The new password is too weak')
  account.oldPassword = account.password
  account.password = digest(newPassword)
  // Logs out anyone who knew the old password.
  world.accounts.endAll(account, 'LOGOUT', session)
}

export const accountSecurityServices: readonly Service[] = [
  service({
    name: 'changePasswordByUsername',
    at: 'POST baseApi/change-password-by-username',
    session: 'needed',
    reads: passwords,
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
      if (account.openBets) refuseTyped('OPEN_BETS', 'Your account can be closed once all your bets are settled.')
      account.status = 'CLOSED'
      world.accounts.logOff(account, 'CLOSED')
      return done
    },
  }),
]
