import { either, listOf, mapOf, oneOf, optional, recordOf, trusted, type Checked, is } from '@/core/wire/checks'
import { isBonusDescriptions } from '@/core/wire/wireBonuses'
import { isStatusReply, type ReplyChecks } from './common'
import { isRegistrationSettings } from './segment'

const text = optional(is.text)

const isFieldError = recordOf({
  name: is.text,
  errorType: text,
  errorMessage: text,
  code: text,
  ...trusted<{ value?: string }>(),
})

export type FieldError = Checked<typeof isFieldError>

const isFieldErrors = listOf(isFieldError)
const isExtraFields = optional(listOf(recordOf({ name: is.text, value: is.text })))

const isOutcome = recordOf({
  status: is.code,
  errorFields: optional(isFieldErrors),
  extraFields: isExtraFields,
  ...trusted<{ warningFields?: { errorType: string }[] }>(),
})

export type RegistrationOutcome = Checked<typeof isOutcome>

const isValidation = recordOf({
  valid: is.flag,
  errorFields: isFieldErrors,
  suggestions: optional(listOf(recordOf({ fieldName: is.text, suggestedValue: is.text }))),
})

export type RegistrationValidation = Checked<typeof isValidation>

const isExternalValidation = recordOf({
  valid: optional(is.flag),
  errorFields: optional(isFieldErrors),
  extraFields: isExtraFields,
})

export type ExternalValidation = Checked<typeof isExternalValidation>

const isKnownDetails = recordOf({
  username: text,
  currency: text,
  registrationDate: optional(is.time),
  /** Phone numbers are in E.164. */
  contactDetails: optional(recordOf({ email1: text, phone1: text, phone2: text, address: optional(mapOf(text)) })),
  kycInfo: optional(mapOf(text)),
})

/** The details given at registration, with the form's names and types. */
export type RegistrationRecord = Record<string, unknown> & Checked<typeof isKnownDetails>

const isRegistrationRecord = (value: unknown): value is RegistrationRecord => isKnownDetails(value)

const isFoundAddress = recordOf({
  Id: is.text,
  Text: is.text,
  Description: text,
  ...trusted<{
    /** "Address", or "Container" of further ones. */
    Type: string
  }>(),
})

export type FoundAddress = Checked<typeof isFoundAddress>

const isFoundAddresses = recordOf({ Items: listOf(isFoundAddress) })
const isAddressDetails = recordOf({
  Line1: text,
  Line2: text,
  City: text,
  Province: text,
  PostalCode: text,
  CountryIso2: text,
  BuildingName: text,
  BuildingNumber: text,
  Street: text,
  SubBuilding: text,
})
const isRetrievedAddress = recordOf({ Items: listOf(isAddressDetails) })
const isPlaceDetails = recordOf({
  formatted_address: is.text,
  address_components: listOf(recordOf({ types: listOf(is.text), short_name: is.text })),
})

export const registrationReplies = {
  /** Success is an empty body. */
  changePasswordByUsername: either(oneOf(''), isStatusReply),
  quickRegister: isOutcome,
  updateRegister: isOutcome,
  getWelcomeOfferData: listOf(recordOf({ id: is.id, bonusCode: is.code, ...trusted<{ applicationType: string }>() })),
  getBonusDetails: recordOf({
    promotionId: optional(either(is.id, is.text)),
    bonusDescriptions: isBonusDescriptions,
  }),
  activateAccountByExternalValidations: isExternalValidation,
  kycVerification: isExternalValidation,
  genericPost: isExternalValidation,
  /** Any 2xx that is no refusal counts, with or without a body. */
  uploadDocuments: either(oneOf(''), is.record),
  autocompleteAddress: isFoundAddresses,
  decodeAddress: isRetrievedAddress,
  getGooglePlacesPredictions: recordOf({ predictions: listOf(recordOf({ place_id: is.text, description: is.text })) }),
  getGooglePlacesAddressData: recordOf({ result: isPlaceDetails }),
  fetchAdressGBG: isFoundAddresses,
  fetchAdressGBGbyContainer: isFoundAddresses,
  retrieveAddressGBG: isRetrievedAddress,
} satisfies ReplyChecks

export const registrationClassicReplies = {
  register: isOutcome,
  validateRegistrationFields: recordOf({ RegistrationValidationResult: isValidation }),
  getRegistration: recordOf({ RegistrationRequest: isRegistrationRecord }),
  updateRegistration: recordOf({
    Response: recordOf({ status: is.code, missingRequiredFields: optional(listOf(is.text)) }),
  }),
  registrationSettings: recordOf({ RegistrationSettings: recordOf({ settings: isRegistrationSettings }) }),
  changePasswordByUsername: isStatusReply,
  resendEmailConfirmationCodeAuthenticated: is.record,
  listCountries: recordOf({ Result: recordOf({ countries: listOf(recordOf({ name: is.text, code2: is.code })) }) }),
  /** Names by currency code. */
  listCurrencies: recordOf({ HashMap: mapOf(is.text) }),
} satisfies ReplyChecks
