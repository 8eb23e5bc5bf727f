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
} from '@/core/wire/checks'
import { isDepositBonus, type BonusRecord } from './bonuses'
import { isMoneyRecord, isStatusReply, type ReplyChecks } from './common'

export interface DepositLimit {
  paymentMethod?: string
  gateway: string
  isAllowed: boolean
  minLimit: number
  /** Absent or 0: no limit. */
  maxLimit?: number
  currencyCode: string
}

export interface WithdrawalLimit {
  id: number | string
  brand?: string
  paymentMethodCode: string
  gateway: string
  currencyCode: string
  isAllowed: boolean
  minLimit: number
  /** Absent or 0: no limit. */
  maxLimit?: number
}

/** How a payment continues outside the app: a URL, or a form posted to it. */
export interface PaymentForm {
  /** "NO_FORWARD": the payment is already complete. */
  url?: string
  amount?: number
  formFields?: string
  formFieldsPrefill?: string
  merchantId?: string
  requestKey?: string
  digest?: string
}

export interface WithdrawalOutcome extends PaymentForm {
  /** "SUCCESS" or "ERROR". */
  status: string
  transReference?: string
  /** The server's spelling. */
  reqiredThirdPartyValidation?: boolean
  error?: string
  errorDescription?: string
  value?: string
  placeholders?: { value: string }[]
}

interface CompletedDeposit {
  amount: number
  currency: string
  paymentMethod: string
  linkedTransRef: string | number
  /** A JSON string; its `RequestParams` is the JSON string of the deposit's extra fields. */
  responseJson?: string
}

export interface SavedPaymentMethod {
  id: number | string
  type: string
  gateway: string
  displayName: string
  defaultForDeposits: boolean
  hidden: boolean
  blocked: boolean
  deleted: boolean
  totalDeposits: number
  totalWithdrawals: number
  netDeposit: number
}

export interface FoundWithdrawal {
  transRef: string
  status: string
  paymentMethod: string
  gateway: string
  amount: number
  currency: string
}

const range = { gateway: isText, isAllowed: isFlag, minLimit: isMoney, currencyCode: isCurrency }
const text = optional(isText)
const paymentForm = {
  url: text,
  amount: optional(isMoney),
  formFields: text,
  formFieldsPrefill: text,
  merchantId: text,
  requestKey: text,
  digest: text,
}
const isWithdrawalOutcome = recordOf<WithdrawalOutcome>({
  ...paymentForm,
  status: isCode,
  transReference: text,
  reqiredThirdPartyValidation: optional(isFlag),
})

export const paymentsReplies = {
  deposit: recordOf<PaymentForm>({ ...paymentForm, url: isCode }),
  depositResponse: isStatusReply,
  getDepositStatus: isMoneyRecord,
  depositLimits: recordOf({
    brandLimits: recordOf({
      limits: listOf(recordOf<DepositLimit>({ ...range, maxLimit: optional(isMoney), paymentMethod: text })),
    }),
    firstDeposit: optional(isFlag),
  }),
  maxMonthlyDepositLimit: isMoney,
  checkForDeposits: listOf(
    recordOf<CompletedDeposit>({ amount: isMoney, currency: isCurrency, linkedTransRef: either(isCode, isId) }),
  ),
  getBraintreeToken: recordOf({ token: isCode }),
  paymentRegistrations: recordOf({
    registrations: listOf(
      recordOf<SavedPaymentMethod>({
        id: either(isId, isCode),
        type: isText,
        gateway: isText,
        displayName: isText,
        totalDeposits: isMoney,
        totalWithdrawals: isMoney,
        netDeposit: isMoney,
      }),
    ),
  }),
  refreshPaymentMethod: recordOf({ value: optional(isText), details: optional(isText) }),
  getGatewayEnrollmentURL: recordOf({ status: isCode, url: optional(isText), errorDescription: optional(isText) }),
  getWithdrawalLimits: recordOf({
    brandLimits: recordOf({
      limits: listOf(
        recordOf<WithdrawalLimit>({
          ...range,
          id: either(isId, isCode),
          maxLimit: optional(isMoney),
          brand: text,
          paymentMethodCode: isText,
        }),
      ),
    }),
  }),
  getWithdrawalDetails: isWithdrawalOutcome,
  postWithdrawalDetails: isWithdrawalOutcome,
  getWithdrawalRegistrationDetails: isWithdrawalOutcome,
  thirdPartyDetermination: isWithdrawalOutcome,
  resumeWithdrawal: isWithdrawalOutcome,
  searchWithdrawals: listOf(
    recordOf<FoundWithdrawal>({
      transRef: isCode,
      status: isCode,
      paymentMethod: isText,
      gateway: isText,
      amount: isMoney,
      currency: isCurrency,
    }),
  ),
  cancelWithdrawal: isStatusReply,
} satisfies ReplyChecks

export const paymentsClassicReplies = {
  getBonusDetails: recordOf({
    Bonus: recordOf<Pick<BonusRecord, 'freebet' | 'registrationBonus' | 'promotionId' | 'depositBonus'>>({
      promotionId: optional(either(isId, isText)),
      depositBonus: isDepositBonus,
    }),
  }),
} satisfies ReplyChecks
