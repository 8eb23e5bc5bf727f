import { Globals } from '@/base/Globals'
import { core } from '@/core'
import type { FieldRefusal } from '@/forms/FormStore'
import type { FieldError } from '@/net/replies/registration'
import { ValidateFieldMap } from '@/registration/store/fieldRules'
import { registrationStore } from '@/registration/store/registrationStore'
import { showAlert } from '@/ui/overlays/showAlert'

const { translate } = Globals
const { actions, track } = core.analytics

export const DUPLICATE_ACCOUNT = 'error.registration.duplicate.account'
/** The name of the entry for a ZIP code that belongs to another state. */
export const CONTACT_INVALID = 'CONTACT_INVALID'

const formNames = new Map([
  ...Object.entries(ValidateFieldMap).map(([form, server]) => [server, form] as const),
  [CONTACT_INVALID, 'postCode'],
])

/** The server's entries under the form's field names, so that the fields can show them. */
export const withFormNames = (errors: readonly FieldError[] = []): (FieldError & FieldRefusal)[] =>
  errors.map((error) => ({
    ...error,
    name: formNames.get(error.name) ?? error.name,
    ...(error.name === CONTACT_INVALID && { correctedBy: 'state' }),
  }))

/** The text of the first entry; empty when it has none. */
export function errorMessageOf(errors: readonly FieldError[] | null): string {
  if (!errors?.[0]) return ''
  const { name, errorType = '', code = '', errorMessage = '' } = errors[0]
  // A taken username is most likely somebody else's.
  if (code === DUPLICATE_ACCOUNT && name !== 'username') return translate(DUPLICATE_ACCOUNT)
  const keys: string[] = [`${errorType}.experian`, errorType, code]
  return keys.map((key) => translate(key)).find(Boolean) ?? errorMessage
}

export function showRegistrationError(
  message: string,
  fallback = translate('registration.server_error.generic'),
): void {
  showAlert(translate('registration-error.title'), message || fallback, [{ text: translate('forms.ok') }])
}

export const trackUser = (): void =>
  track(registrationStore.fromLogin ? actions.joinnowSubmitted : actions.registerSubmitted)

export const trackError = (): void => track(actions.registerError)
