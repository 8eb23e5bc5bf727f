import { Globals } from '@/base/Globals'
import { is } from '@/core/wire/checks'
import { parseJson } from '@/core/wire/parseJson'
import type { DepositLimit, SavedPaymentMethod, WithdrawalLimit } from '@/net/replies/payments'
import { CASH_IN_STORE, CurrencyCode, Gateway, PaymentType } from './paymentTypes'

export interface WithdrawalMethod extends WithdrawalLimit {
  id: string | number
  /** It pays only to a saved account, and the customer has none. */
  disabled: boolean
}

const needSavedAccount = ['SKRILL', 'PAYPER', 'CARD']
const currencies: string[] = Object.values(CurrencyCode)
const withdrawalGateways: string[] = Object.values(Gateway).filter(
  (gateway) => gateway !== Gateway.Brand && gateway !== Gateway.Brandpay,
)

const same = (one: string, other: string) => one.trim().toUpperCase() === other.trim().toUpperCase()

export function depositMethodKey({ gateway, paymentMethod }: DepositLimit): string {
  const method = paymentMethod.toUpperCase()
  return gateway === Gateway.PayNearMe && method === 'CASH' ? CASH_IN_STORE : method
}

/** The limits that the customer may pick from, in the server's order. */
export function offeredForWithdrawal(limits: readonly WithdrawalLimit[], saved: readonly SavedPaymentMethod[]) {
  const hasSaved = (type: string) => saved.some((registration) => same(registration.type, type))
  return limits.flatMap((limit): WithdrawalMethod | [] => {
    const brand = limit.brand.trim().toUpperCase()
    const paymentMethodCode = limit.paymentMethodCode.toUpperCase()
    const isOffered =
      limit.isAllowed &&
      currencies.includes(limit.currencyCode) &&
      withdrawalGateways.includes(limit.gateway.trim()) &&
      brand !== Gateway.Paysafe &&
      (brand !== PaymentType.PayNearMe || hasSaved(brand))
    const disabled = needSavedAccount.includes(brand) && !hasSaved(paymentMethodCode)
    const id = limit.id ?? `${limit.gateway} ${paymentMethodCode}`
    return isOffered ? { ...limit, id, brand, paymentMethodCode, disabled } : []
  })
}

/** The brand lists methods that appear only once the customer has a saved account for them. */
export function isBackedBySavedAccount(code: string, saved: readonly SavedPaymentMethod[]): boolean {
  if (!Globals.Features('account.withdrawal.filteredMethods')?.includes(code)) return true
  const methodOfGateway = Globals.Features('account.withdrawal.useOneGatewayDifferentMethod') ?? {}
  const mapping = Globals.Features('account.withdrawal.methodsMappingArray') ?? []
  return saved.some(({ gateway, type }) => {
    if (methodOfGateway[gateway]) return methodOfGateway[gateway] === code
    return same(code, type) || same(code, mapping.find(({ key }) => same(key, type))?.value ?? '')
  })
}

export const isUsable = ({ hidden, blocked, deleted }: SavedPaymentMethod) => !hidden && !blocked && !deleted

/** The name of a PayPal account can be a JSON record that holds its e-mail address. */
export function parseDisplayName({ type, displayName }: Pick<SavedPaymentMethod, 'type' | 'displayName'>): string {
  const parsed = type.startsWith(PaymentType.Paypal) ? parseJson(displayName) : undefined
  return is.record(parsed) && is.code(parsed.email) ? parsed.email : displayName
}

export const methodName = (code: string) => Globals.translate(`payments.method.${code.toLowerCase()}`, code)

/** With the method, because a customer's accounts can have the same name. */
export const accountName = (saved: Pick<SavedPaymentMethod, 'type' | 'displayName'>) =>
  [parseDisplayName(saved), methodName(saved.type)].filter(Boolean).join(', ')

/** The deposit methods that can't be paid through this gateway, or with this type of request. */
export function methodsOfOtherGateways(limits: readonly DepositLimit[], gateway: string, type: string): string[] {
  const own = limits.filter((limit) => limit.gateway.toUpperCase() === gateway).map((limit) => limit.paymentMethod)
  return limits.flatMap(({ paymentMethod: method }) =>
    method.toUpperCase() !== type && !own.includes(method) ? method : [],
  )
}
