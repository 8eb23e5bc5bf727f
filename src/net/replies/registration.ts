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
} from '@/core/wire/checks'
import { isBonusDescriptions, type BonusRecord } from './bonuses'
import { isStatusReply, type StatusReply, type ReplyChecks } from './common'
import type { RegistrationSettings } from './segment'

export interface FieldError {
  name: string
  errorType?: string
  errorMessage?: string
  code?: string
  value?: string
}

export interface RegistrationOutcome extends StatusReply {
  errorFields?: FieldError[]
  warningFields?: { errorType: string }[]
  extraFields?: { name: string; value: string }[]
}

export interface RegistrationValidation {
  valid: boolean
  errorFields: FieldError[]
  suggestions?: { fieldName: string; suggestedValue: string }[]
}

export interface ExternalValidation {
  valid?: boolean
  errorFields?: FieldError[]
  extraFields?: { name: string; value: string }[]
}

/** The details given at registration, with the form's names and types. */
export type RegistrationRecord = Record<string, unknown> & {
  username?: string
  currency?: string
  /** Epoch milliseconds. */
  registrationDate?: number
  contactDetails?: {
    email1?: string
    /** E.164. */
    phone1?: string
    phone2?: string
    address?: Partial<Record<'line1' | 'line2' | 'city' | 'state' | 'postcode' | 'countryCode2', string>>
  }
  kycInfo?: Record<string, string | undefined>
}

interface WelcomeOffer {
  id: number
  bonusCode: string
  applicationType: string
}

export interface FoundAddress {
  Id: string
  /** "Address", or "Container" of further ones. */
  Type: string
  Text: string
  Description?: string
}

interface PlaceDetails {
  formatted_address: string
  address_components: { types: string[]; short_name: string }[]
}

const text = optional(isText)
const isFieldErrors = listOf(recordOf<FieldError>({ name: isText, errorType: text, errorMessage: text, code: text }))
const isExtraFields = optional(listOf(recordOf({ name: isText, value: isText })))
const isOutcome = recordOf<RegistrationOutcome>({
  status: isCode,
  errorFields: optional(isFieldErrors),
  extraFields: isExtraFields,
})
const isExternalValidation = recordOf<ExternalValidation>({
  valid: optional(isFlag),
  errorFields: optional(isFieldErrors),
  extraFields: isExtraFields,
})
const isRegistrationRecord = recordOf<RegistrationRecord>({
  username: text,
  currency: text,
  registrationDate: optional(isTime),
  contactDetails: optional(recordOf({ email1: text, phone1: text, phone2: text, address: optional(mapOf(text)) })),
  kycInfo: optional(mapOf(text)),
})
const isFoundAddresses = recordOf({
  Items: listOf(recordOf<FoundAddress>({ Id: isText, Text: isText, Description: text })),
})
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
const isPlaceDetails = recordOf<PlaceDetails>({
  formatted_address: isText,
  address_components: listOf(recordOf({ types: listOf(isText), short_name: isText })),
})

export const registrationReplies = {
  /** Success is an empty body. */
  changePasswordByUsername: either(oneOf(''), isStatusReply),
  quickRegister: isOutcome,
  updateRegister: isOutcome,
  getWelcomeOfferData: listOf(recordOf<WelcomeOffer>({ id: isId, bonusCode: isCode })),
  getBonusDetails: recordOf<Pick<BonusRecord, 'promotionId' | 'bonusDescriptions'>>({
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
  validateRegistrationFields: recordOf({
    RegistrationValidationResult: recordOf<RegistrationValidation>({
      valid: isFlag,
      errorFields: isFieldErrors,
      suggestions: optional(listOf(recordOf({ fieldName: isText, suggestedValue: isText }))),
    }),
  }),
  getRegistration: recordOf({ RegistrationRequest: isRegistrationRecord }),
  updateRegistration: recordOf({
    Response: recordOf({ status: isCode, missingRequiredFields: optional(listOf(isText)) }),
  }),
  registrationSettings: recordOf({ RegistrationSettings: recordOf({ settings: recordOf<RegistrationSettings>({}) }) }),
  changePasswordByUsername: isStatusReply,
  resendEmailConfirmationCodeAuthenticated: isRecord,
  listCountries: recordOf({ Result: recordOf({ countries: listOf(recordOf({ name: isText, code2: isCode })) }) }),
  /** Names by currency code. */
  listCurrencies: recordOf({ HashMap: mapOf(isText) }),
} satisfies ReplyChecks
