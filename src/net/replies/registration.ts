import {
  anything,
  either,
  listOf,
  mapOf,
  oneOf,
  optional,
  withDefault,
  read,
  recordOf,
  type Read,
  type Reader,
} from '@/core/wire/readers'
import { readBonusDescriptions } from '@/core/wire/wireBonuses'
import { readStatusReply, type ReplyReaders } from './common'
import { readRegistrationSettings } from './segment'

const text = optional(read.text)

/** An entry without a name is about the whole request. */
const readFieldError = recordOf({
  name: withDefault(read.text, ''),
  errorType: text,
  errorMessage: text,
  code: text,
  value: text,
})

export type FieldError = Read<typeof readFieldError>

const readFieldErrors = optional(listOf(readFieldError))
const readExtraFields = optional(listOf(recordOf({ name: withDefault(read.text, ''), value: read.text })))

const readOutcome = recordOf({
  status: read.code,
  errorFields: readFieldErrors,
  extraFields: readExtraFields,
  warningFields: optional(listOf(recordOf({ errorType: text }))),
})

export type RegistrationOutcome = Read<typeof readOutcome>

const readAnswer = recordOf({
  valid: optional(read.flag),
  errorFields: readFieldErrors,
  suggestions: optional(listOf(recordOf({ fieldName: withDefault(read.text, ''), suggestedValue: read.text }))),
})

const readValidation: Reader<RegistrationValidation> = (value) => {
  const answer = readAnswer(value)
  return answer && { ...answer, valid: answer.valid ?? !answer.errorFields?.length }
}

export type RegistrationValidation = Read<typeof readAnswer> & { valid: boolean }

const readExternalValidation = recordOf({
  valid: optional(read.flag),
  errorFields: readFieldErrors,
  extraFields: readExtraFields,
})

export type ExternalValidation = Read<typeof readExternalValidation>

const readKnownDetails = recordOf({
  username: text,
  currency: text,
  registrationDate: optional(read.time),
  /** Phone numbers are in E.164. */
  contactDetails: optional(recordOf({ email1: text, phone1: text, phone2: text, address: optional(mapOf(text)) })),
  kycInfo: optional(mapOf(text)),
})

/** The details given at registration, with the form's names and types. */
export type RegistrationRecord = Record<string, unknown> & Read<typeof readKnownDetails>

const readRegistrationRecord = readKnownDetails as Reader<RegistrationRecord>

const readFoundAddress = recordOf({
  Id: read.text,
  Text: read.text,
  Description: text,
  /** "Address", or "Container" of further ones. */
  Type: withDefault(read.text, ''),
})

export type FoundAddress = Read<typeof readFoundAddress>

const readFoundAddresses = recordOf({ Items: listOf(readFoundAddress) })
const readAddressDetails = recordOf({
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
const readRetrievedAddress = recordOf({ Items: listOf(readAddressDetails) })
const readPlaceDetails = recordOf({
  formatted_address: withDefault(read.text, ''),
  address_components: listOf(recordOf({ types: listOf(read.text), short_name: read.text })),
})

export const registrationReplies = {
  changePasswordByUsername: readStatusReply,
  quickRegister: readOutcome,
  updateRegister: readOutcome,
  getWelcomeOfferData: listOf(
    recordOf({ id: read.id, bonusCode: read.code, applicationType: withDefault(read.text, '') }),
  ),
  getBonusDetails: recordOf({
    promotionId: optional(either(read.id, read.text)),
    bonusDescriptions: readBonusDescriptions,
  }),
  activateAccountByExternalValidations: readExternalValidation,
  kycVerification: readExternalValidation,
  genericPost: readExternalValidation,
  /** Any 2xx that is no refusal counts, with or without a body. */
  uploadDocuments: either(oneOf(''), read.record),
  autocompleteAddress: readFoundAddresses,
  decodeAddress: readRetrievedAddress,
  getGooglePlacesPredictions: recordOf({
    predictions: listOf(recordOf({ place_id: read.text, description: read.text })),
  }),
  getGooglePlacesAddressData: recordOf({ result: readPlaceDetails }),
  fetchAdressGBG: readFoundAddresses,
  fetchAdressGBGbyContainer: readFoundAddresses,
  retrieveAddressGBG: readRetrievedAddress,
} satisfies ReplyReaders

export const registrationClassicReplies = {
  register: readOutcome,
  validateRegistrationFields: recordOf({ RegistrationValidationResult: readValidation }),
  getRegistration: recordOf({ RegistrationRequest: readRegistrationRecord }),
  updateRegistration: recordOf({
    Response: recordOf({ status: read.code, missingRequiredFields: listOf(read.text) }),
  }),
  registrationSettings: recordOf({
    RegistrationSettings: recordOf({ settings: withDefault(readRegistrationSettings, {}) }),
  }),
  changePasswordByUsername: readStatusReply,
  resendEmailConfirmationCodeAuthenticated: anything,
  listCountries: recordOf({ Result: recordOf({ countries: listOf(recordOf({ name: read.text, code2: read.code })) }) }),
  /** Names by currency code. */
  listCurrencies: recordOf({ HashMap: mapOf(read.text) }),
} satisfies ReplyReaders
