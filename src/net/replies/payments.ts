import { either, listOf, optional, withDefault, read, readMoney, recordOf, type Read } from '@/core/wire/readers'
import { readStatusReply, type ReplyReaders } from './common'

const text = optional(read.text)
const range = {
  gateway: read.text,
  isAllowed: read.flag,
  minLimit: read.money,
  /** Absent or 0: no limit. */
  maxLimit: optional(read.money),
  currencyCode: read.currency,
}
const readDepositLimit = recordOf({ ...range, paymentMethod: text })
const readWithdrawalLimit = recordOf({
  ...range,
  id: either(read.id, read.code),
  brand: text,
  paymentMethodCode: read.text,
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
  /** "SUCCESS" or "ERROR". */
  status: read.code,
  transReference: text,
  /** The server's spelling. */
  reqiredThirdPartyValidation: optional(read.flag),
  error: text,
  errorDescription: text,
  value: text,
  placeholders: optional(listOf(recordOf({ value: text }))),
})

export type WithdrawalOutcome = Read<typeof readWithdrawalOutcome>

const readCompletedDeposit = recordOf({
  amount: read.money,
  currency: read.currency,
  linkedTransRef: either(read.code, read.id),
  requestId: text,
  paymentMethod: withDefault(read.text, ''),
  /** A JSON string; its `RequestParams` is the JSON string of the deposit's extra fields. */
  responseJson: text,
})

const readSavedPaymentMethod = recordOf({
  id: either(read.id, read.code),
  type: read.text,
  gateway: read.text,
  displayName: read.text,
  totalDeposits: read.money,
  totalWithdrawals: read.money,
  netDeposit: read.money,
  defaultForDeposits: optional(read.flag),
  hidden: optional(read.flag),
  blocked: optional(read.flag),
  deleted: optional(read.flag),
})

export type SavedPaymentMethod = Read<typeof readSavedPaymentMethod>

const readFoundWithdrawal = recordOf({
  transRef: read.code,
  status: read.code,
  paymentMethod: read.text,
  gateway: read.text,
  amount: read.money,
  currency: read.currency,
  requestId: text,
})

export const paymentsReplies = {
  deposit: readDepositForm,
  depositResponse: readStatusReply,
  getDepositStatus: readMoney,
  depositLimits: recordOf({
    brandLimits: recordOf({ limits: listOf(readDepositLimit) }),
    firstDeposit: optional(read.flag),
  }),
  maxMonthlyDepositLimit: read.money,
  checkForDeposits: listOf(readCompletedDeposit),
  getBraintreeToken: recordOf({ token: read.code }),
  paymentRegistrations: recordOf({ registrations: listOf(readSavedPaymentMethod) }),
  refreshPaymentMethod: recordOf({ value: optional(read.text), details: optional(read.text) }),
  getGatewayEnrollmentURL: recordOf({
    status: read.code,
    url: optional(read.text),
    errorDescription: optional(read.text),
  }),
  getWithdrawalLimits: recordOf({ brandLimits: recordOf({ limits: listOf(readWithdrawalLimit) }) }),
  getWithdrawalDetails: readWithdrawalOutcome,
  postWithdrawalDetails: readWithdrawalOutcome,
  getWithdrawalRegistrationDetails: readWithdrawalOutcome,
  thirdPartyDetermination: readWithdrawalOutcome,
  resumeWithdrawal: readWithdrawalOutcome,
  searchWithdrawals: listOf(readFoundWithdrawal),
  cancelWithdrawal: readStatusReply,
} satisfies ReplyReaders
