import {
  either,
  isCode,
  isCurrency,
  isFlag,
  isId,
  isMoney,
  isText,
  listOf,
  optional,
  recordOf,
  trusted,
  type Check,
  type Checked,
} from '@/core/wire/checks'
import { isDepositBonus, type BonusRecord } from './bonuses'
import { isMoneyRecord, isStatusReply, type ReplyChecks } from './common'

const text = optional(isText)
const range = {
  gateway: isText,
  isAllowed: isFlag,
  minLimit: isMoney,
  /** Absent or 0: no limit. */
  maxLimit: optional(isMoney),
  currencyCode: isCurrency,
}
const isDepositLimit = recordOf({ ...range, paymentMethod: text })
const isWithdrawalLimit = recordOf({ ...range, id: either(isId, isCode), brand: text, paymentMethodCode: isText })

export type DepositLimit = Checked<typeof isDepositLimit>
export type WithdrawalLimit = Checked<typeof isWithdrawalLimit>

/** How a payment continues outside the app: a URL, or a form posted to it. */
const paymentForm = {
  /** "NO_FORWARD": the payment is already complete. */
  url: text,
  amount: optional(isMoney),
  formFields: text,
  formFieldsPrefill: text,
  merchantId: text,
  requestKey: text,
  digest: text,
}
const isPaymentForm = recordOf(paymentForm)

export type PaymentForm = Checked<typeof isPaymentForm>

/** A deposit always continues somewhere. */
const isDepositForm: Check<PaymentForm> = recordOf({ ...paymentForm, url: isCode })

const isWithdrawalOutcome = recordOf({
  ...paymentForm,
  /** "SUCCESS" or "ERROR". */
  status: isCode,
  transReference: text,
  /** The server's spelling. */
  reqiredThirdPartyValidation: optional(isFlag),
  error: trusted<string | undefined>(),
  errorDescription: trusted<string | undefined>(),
  value: trusted<string | undefined>(),
  placeholders: trusted<{ value: string }[] | undefined>(),
})

export type WithdrawalOutcome = Checked<typeof isWithdrawalOutcome>

const isCompletedDeposit = recordOf({
  amount: isMoney,
  currency: isCurrency,
  paymentMethod: trusted<string>(),
  linkedTransRef: either(isCode, isId),
  /** A JSON string; its `RequestParams` is the JSON string of the deposit's extra fields. */
  responseJson: trusted<string | undefined>(),
})

const isSavedPaymentMethod = recordOf({
  id: either(isId, isCode),
  type: isText,
  gateway: isText,
  displayName: isText,
  defaultForDeposits: trusted<boolean>(),
  hidden: trusted<boolean>(),
  blocked: trusted<boolean>(),
  deleted: trusted<boolean>(),
  totalDeposits: isMoney,
  totalWithdrawals: isMoney,
  netDeposit: isMoney,
})

export type SavedPaymentMethod = Checked<typeof isSavedPaymentMethod>

const isFoundWithdrawal = recordOf({
  transRef: isCode,
  status: isCode,
  paymentMethod: isText,
  gateway: isText,
  amount: isMoney,
  currency: isCurrency,
})

export type FoundWithdrawal = Checked<typeof isFoundWithdrawal>

export const paymentsReplies = {
  deposit: isDepositForm,
  depositResponse: isStatusReply,
  getDepositStatus: isMoneyRecord,
  depositLimits: recordOf({
    brandLimits: recordOf({ limits: listOf(isDepositLimit) }),
    firstDeposit: optional(isFlag),
  }),
  maxMonthlyDepositLimit: isMoney,
  checkForDeposits: listOf(isCompletedDeposit),
  getBraintreeToken: recordOf({ token: isCode }),
  paymentRegistrations: recordOf({ registrations: listOf(isSavedPaymentMethod) }),
  refreshPaymentMethod: recordOf({ value: optional(isText), details: optional(isText) }),
  getGatewayEnrollmentURL: recordOf({ status: isCode, url: optional(isText), errorDescription: optional(isText) }),
  getWithdrawalLimits: recordOf({ brandLimits: recordOf({ limits: listOf(isWithdrawalLimit) }) }),
  getWithdrawalDetails: isWithdrawalOutcome,
  postWithdrawalDetails: isWithdrawalOutcome,
  getWithdrawalRegistrationDetails: isWithdrawalOutcome,
  thirdPartyDetermination: isWithdrawalOutcome,
  resumeWithdrawal: isWithdrawalOutcome,
  searchWithdrawals: listOf(isFoundWithdrawal),
  cancelWithdrawal: isStatusReply,
} satisfies ReplyChecks

export const paymentsClassicReplies = {
  getBonusDetails: recordOf({
    Bonus: recordOf({
      freebet: trusted<BonusRecord['freebet']>(),
      registrationBonus: trusted<boolean | undefined>(),
      promotionId: optional(either(isId, isText)),
      depositBonus: isDepositBonus,
    }),
  }),
} satisfies ReplyChecks
