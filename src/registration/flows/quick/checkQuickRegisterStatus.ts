import { session } from '@/core/session'
import { dateText } from '@/forms/date/dateText'
import type { FormStore } from '@/forms/FormStore'
import { asTypedHere } from '@/registration/store/phoneNumbers'
import { registrationStore } from '@/registration/store/registrationStore'

/** Fills the form with what the server holds of the customer, or held at the login. Empty members change nothing. */
export async function checkQuickRegisterStatus(form: FormStore): Promise<true> {
  const isCurrent = session.mark()
  await registrationStore.record.load()
  const { value: record, error } = registrationStore.record
  if (!record || !isCurrent()) throw error
  const { contactDetails: { email1, phone1, address = {} } = {}, kycInfo = {} } = record
  const { countryCode2: country = '' } = address
  const { firstName, dob, ...sameNames } = kycInfo
  const values = {
    ...sameNames,
    username: record.username,
    email: email1,
    name: firstName,
    dob: dateText(dob),
    phoneNumber: asTypedHere(phone1, country),
    houseNumber: address.line1,
    street: address.line2,
    city: address.city,
    state: address.state,
    postCode: address.postcode,
    country,
  }
  // What the customer typed before closing the modal, or while this was loading, is newer. What an earlier record has
  // filled in is not, and would undo a correction.
  const { fields, recordFields, isFieldLocked } = registrationStore
  const isTyped = (name: string) => fields[name] && fields[name] !== recordFields[name] && !isFieldLocked(name)
  const changes = Object.entries(values)
    .filter(([name, value]) => (value || recordFields[name]) && !isTyped(name))
    .map(([name, value = '']) => [name, value] as const)
  for (const [name, value] of changes) form.setField(name, value)
  registrationStore.setFields(Object.fromEntries(changes))
  registrationStore.set({ recordFields: { ...recordFields, ...Object.fromEntries(changes) } })
  if (registrationStore.fields.country) registrationStore.loadStates(String(registrationStore.fields.country))
  return true
}
