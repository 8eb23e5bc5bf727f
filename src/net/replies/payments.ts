import {
  readValue,
  listOf,
  optional,
  orEmpty,
  withDefault,
  read,
  recordOf,
  type Read,
  type Reader,
} from '@/core/wire/readers'
import { orNoBody, readOutcome, readStatus, type ReplyReaders } from './common'

const text = optional(read.text)
const textOrEmpty = withDefault(read.text, '')

const readDepositLimit = recordOf({
  paymentMethod: read.code,
  gateway: textOrEmpty,
  isAllowed: withDefault(read.flag, false),
  minLimit: optional(read.money),
})
const readWithdrawalLimit = recordOf({
  id: optional(readValue),
  brand: textOrEmpty,
  paymentMethodCode: read.code,
  gateway: textOrEmpty,
  currencyCode: textOrEmpty,
  isAllowed: withDefault(read.flag, false),
  /** Absent or 0: no limit. */
  maxLimit: optional(read.money),
})

export type DepositLimit = Read<typeof readDepositLimit>
export type WithdrawalLimit = Read<typeof readWithdrawalLimit>

/** How a payment continues outside the app: a URL, or a form posted to it. */
const paymentForm = {
  /** "NO_FORWARD": the payment is already complete. */
  url: text,
  amount: optional(read.money),
  formFields: text,
  formFieldsPrefill: text,
  merchantId: text,
  requestKey: text,
  digest: text,
}
const readPaymentForm = recordOf(paymentForm)

export type PaymentForm = Read<typeof readPaymentForm>

/** A deposit always continues somewhere. */
const readDepositForm = recordOf({ ...paymentForm, url: read.code })

const readWithdrawalOutcome = recordOf({
  ...paymentForm,
  status: readStatus,
  transReference: text,
  /** The server's spelling. */
  reqiredThirdPartyValidation: optional(read.flag),
})

export type WithdrawalOutcome = Read<typeof readWithdrawalOutcome>

const readListedDeposit = recordOf({
  amount: optional(read.money),
  currency: text,
  linkedTransRef: text,
  requestId: text,
  paymentMethod: textOrEmpty,
  /** A JSON string; its `RequestParams` is the JSON string of the deposit's extra fields. */
  responseJson: text,
})

const readListedWithdrawal = recordOf({
  transRef: text,
  status: textOrEmpty,
  paymentMethod: textOrEmpty,
  gateway: textOrEmpty,
  amount: optional(read.money),
  requestId: text,
})

const readSavedPaymentMethod = recordOf({
  /** As it came: requests send it back. */
  id: readValue,
  type: textOrEmpty,
  gateway: textOrEmpty,
  displayName: textOrEmpty,
  totalDeposits: text,
  totalWithdrawals: text,
  netDeposit: text,
  defaultForDeposits: optional(read.flag),
  hidden: optional(read.flag),
  blocked: optional(read.flag),
  deleted: optional(read.flag),
})

export type SavedPaymentMethod = Read<typeof readSavedPaymentMethod>

/** The limits of all methods. */
const limitsOf = <T>(reader: Reader<T>) => orEmpty(recordOf({ limits: listOf(reader) }))

export const paymentsReplies = {
  deposit: readDepositForm,
  depositResponse: readOutcome,
  getDepositStatus: recordOf({ amount: read.money, currency: text }),
  depositLimits: recordOf({ brandLimits: limitsOf(readDepositLimit), firstDeposit: optional(read.flag) }),
  maxMonthlyDepositLimit: read.money,
  checkForDeposits: listOf(readListedDeposit),
  getBraintreeToken: recordOf({ token: read.code }),
  paymentRegistrations: recordOf({ registrations: listOf(readSavedPaymentMethod) }),
  refreshPaymentMethod: orNoBody(recordOf({ value: text, details: text })),
  getGatewayEnrollmentURL: recordOf({ status: text, url: text, errorDescription: text }),
  getWithdrawalLimits: recordOf({ brandLimits: limitsOf(readWithdrawalLimit) }),
  getWithdrawalDetails: readWithdrawalOutcome,
  postWithdrawalDetails: readWithdrawalOutcome,
  getWithdrawalRegistrationDetails: readWithdrawalOutcome,
  thirdPartyDetermination: readWithdrawalOutcome,
  resumeWithdrawal: readWithdrawalOutcome,
  searchWithdrawals: listOf(readListedWithdrawal),
  cancelWithdrawal: readOutcome,
} satisfies ReplyReaders

// Pushes of the account stream.
