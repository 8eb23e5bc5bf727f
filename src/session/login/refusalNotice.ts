import { Globals } from '@/base/Globals'
import { isSafeName } from '@/config/mergeLayers'
import { NoAnswerError, refusalOf } from '@/core/errors'

/** The message for a failed login. `keepsForm`: the input was not the cause. */
export function refusalNotice(error: unknown) {
  const title = Globals.translate('account.login.error')
  if (error instanceof NoAnswerError)
    return { title, message: Globals.translate('page.check_connection'), keepsForm: true }

  const { code, value, placeholders } = refusalOf(error)
  if (code === 'INVALID_AUTH_TOKEN')
    return { title, message: Globals.translate('login.2Fa.INVALID_AUTH_TOKEN'), keepsForm: true }

  const params = Object.fromEntries(
    placeholders
      .filter(({ name }) => isSafeName(name))
      .map((each) => [each.name, typeof each.value === 'object' ? '' : each.value]),
  )
  const attempts = Number(params.remainingAttempts) || 0
  if (attempts > 0 && code === 'INVALID_CREDENTIALS' && !value.includes('blocked'))
    return {
      title: Globals.translate('account.login.invalid_credentials_error'),
      message: `${Globals.translate('login.error.invalid_credentials')}, ${Globals.translate('login.error.attempts_remaining', '', { attempts })}`,
    }
  const message = attempts > 0 ? textWithAttemptsLeft(code, value) : textOf(code, value, params)
  return { title, message: message || defaultMessage(code) || Globals.translate('error.try_again') }
}

const textWithAttemptsLeft = (code: string, value: string) =>
  value.includes('blocked') ? Globals.translate('login.password.account_locked_mobile') : defaultMessage(code) || value

function textOf(code: string, value: string, params: Record<string, unknown>): string {
  if (code === 'DAILY_SESSION_LIMIT' && value) return value
  if (code === 'PERMISSIONS_ERROR' && value === 'Account status is SUSPENDED')
    return Globals.translate('account.status.suspended')
  const key: string = `login.error.${code.toLowerCase()}`
  return Globals.translate(key, value, params)
}

/** For refusals of an excluded or timed-out account. */
function defaultMessage(code: string): string {
  if (code === 'VALIDATION_ERROR') return Globals.translate('login.error.deactivated')
  return code === 'TIMEOUT_ERROR' ? Globals.translate('login.error.timeout') : ''
}
