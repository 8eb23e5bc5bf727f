import {
  either,
  isCode,
  isFlag,
  isId,
  isRecord,
  isText,
  isTime,
  listOf,
  mapOf,
  oneOf,
  optional,
  recordOf,
  trusted,
  type Checked,
} from '@/core/wire/checks'
import { isBonusDescriptions } from './bonuses'
import { isStatusReply, type ReplyChecks } from './common'
import { isRegistrationSettings } from './segment'

const text = optional(isText)

const isFieldError = recordOf({
  name: isText,
  errorType: text,
  errorMessage: text,
  code: text,
  value: trusted<string | undefined>(),
})

export type FieldError = Checked<typeof isFieldError>

const isFieldErrors = listOf(isFieldError)
const isExtraFields = optional(listOf(recordOf({ name: isText, value: isText })))

const isOutcome = recordOf({
  status: isCode,
  errorFields: optional(isFieldErrors),
  warningFields: trusted<{ errorType: string }[] | undefined>(),
  extraFields: isExtraFields,
})

export type RegistrationOutcome = Checked<typeof isOutcome>

const isValidation = recordOf({
  valid: isFlag,
  errorFields: isFieldErrors,
  suggestions: optional(listOf(recordOf({ fieldName: isText, suggestedValue: isText }))),
})

export type RegistrationValidation = Checked<typeof isValidation>

const isExternalValidation = recordOf({
  valid: optional(isFlag),
  errorFields: optional(isFieldErrors),
  extraFields: isExtraFields,
})

export type ExternalValidation = Checked<typeof isExternalValidation>

const isKnownDetails = recordOf({
  username: text,
  currency: text,
  registrationDate: optional(isTime),
  /** Phone numbers are in E.164. */
  contactDetails: optional(recordOf({ email1: text, phone1: text, phone2: text, address: optional(mapOf(text)) })),
  kycInfo: optional(mapOf(text)),
})

/** The details given at registration, with the form's names and types. */
export type RegistrationRecord = Record<string, unknown> & Checked<typeof isKnownDetails>

const isRegistrationRecord = (value: unknown): value is RegistrationRecord => isKnownDetails(value)

const isFoundAddress = recordOf({
  Id: isText,
  /** "Address", or "Container" of further ones. */
  Type: trusted<string>(),
  Text: isText,
  Description: text,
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
  formatted_address: isText,
  address_components: listOf(recordOf({ types: listOf(isText), short_name: isText })),
})

export const registrationReplies = {
  /** Success is an empty body. */
  changePasswordByUsername: either(oneOf(''), isStatusReply),
  quickRegister: isOutcome,
  updateRegister: isOutcome,
  getWelcomeOfferData: listOf(recordOf({ id: isId, bonusCode: isCode, applicationType: trusted<string>() })),
  getBonusDetails: recordOf({
    promotionId: optional(either(isId, isText)),
    bonusDescriptions: isBonusDescriptions,
  }),
  activateAccountByExternalValidations: isExternalValidation,
  kycVerification: isExternalValidation,
  genericPost: isExternalValidation,
  /** Any 2xx that is no refusal counts, with or without a body. */
  uploadDocuments: either(oneOf(''), isRecord),
  autocompleteAddress: isFoundAddresses,
  decodeAddress: isRetrievedAddress,
  getGooglePlacesPredictions: recordOf({ predictions: listOf(recordOf({ place_id: isText, description: isText })) }),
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
    Response: recordOf({ status: isCode, missingRequiredFields: optional(listOf(isText)) }),
  }),
  registrationSettings: recordOf({ RegistrationSettings: recordOf({ settings: isRegistrationSettings }) }),
  changePasswordByUsername: isStatusReply,
  resendEmailConfirmationCodeAuthenticated: isRecord,
  listCountries: recordOf({ Result: recordOf({ countries: listOf(recordOf({ name: isText, code2: isCode })) }) }),
  /** Names by currency code. */
  listCurrencies: recordOf({ HashMap: mapOf(isText) }),
} satisfies ReplyChecks
