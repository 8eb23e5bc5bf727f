import { Globals } from '@/base/Globals'
import { fieldTable, type RegistrationField } from '@/registration/fields/fieldTable'
import { limitGroups } from '@/registration/store/fieldRules'

type DisplaySettings = Readonly<Record<string, unknown>>

export interface QuickStep {
  title: string
  fields: RegistrationField[]
}

const last = Number.MAX_SAFE_INTEGER

/** The fields that the settings show, by phase and then by order. Those without a place come last. */
function placedFields(settings: DisplaySettings) {
  // The server appends "4Digits" to some names that have nothing to do with the SSN.
  const lookup = Object.fromEntries(
    Object.entries(settings).map(([key, value]) => [
      key.includes('ssnLast4Digits') ? key : key.replace('4Digits', ''),
      value,
    ]),
  )
  return fieldTable.Fields.filter(({ name }) => lookup[name])
    .map((field) => ({
      field,
      phase: Number(lookup[`${field.name}Phase`]) || last,
      order: Number(lookup[`${field.name}DisplayOrder`] ?? last),
    }))
    .sort((a, b) => a.phase - b.phase || a.order - b.order)
}

/** One step for each of the server's phases. */
export function multiPageSteps(settings: DisplaySettings): QuickStep[] {
  const placed = placedFields(settings).filter(({ phase }) => phase !== last)
  const phases = [...new Set(placed.map(({ phase }) => phase))]
  return phases.map((phase) => ({
    title: Globals.translate<string>(
      phases.length === 1 ? 'register.titles.register' : `registration.multistep.title${phase}`,
    ),
    fields: placed.filter((entry) => entry.phase === phase).map(({ field }) => field),
  }))
}

/** Only a new account gets these. An existing one's limits have pages of their own, and their waiting times. */
const forNewAccounts = [
  'password',
  'confirmPassword',
  'offlineCode',
  ...Object.entries(limitGroups).flatMap(([amount, { period }]) => [amount, period]),
]

/** All fields on one page, for updating an existing account. */
export const singlePage = (settings: DisplaySettings): RegistrationField[] =>
  placedFields(settings)
    .map(({ field }) => field)
    .filter(({ name }) => !forNewAccounts.includes(name))
