import { Globals } from '@/base/Globals'
import type { SavedPaymentMethod, WithdrawalOutcome } from '@/net/replies/payments'
import { paymentsApi } from '@/net/requests/payments'
import { isUsable, type WithdrawalMethod } from '@/payments/methodFilters'
import { paymentsStore } from '@/payments/paymentsStore'
import { Gateway } from '@/payments/paymentTypes'

const { Features } = Globals

export const ATM_CASH = 'ATM_CASH'

/** These can be sent without a saved account: the gateway asks for one. */
export const gatewayPageMethods: readonly string[] = ['VIPPREFERRED', ATM_CASH, 'SIGHTLINE', 'PAYPAL']

/** Whether the customer picks one of their saved accounts for this method. */
export const usesSavedAccounts = (code: string): boolean =>
  Features('account.withdrawal.methodsWithSavedAccounts')?.some((each) => each.toUpperCase() === code) ?? false

/** The type of saved account that stands for the method, where the two have different names. */
export const mappedTypeOf = (code: string): string | undefined =>
  Features('account.withdrawal.methodsMappingArray')
    ?.find(({ value }) => value.toUpperCase() === code)
    ?.key.toUpperCase()

export interface WithdrawalOrder {
  method: WithdrawalMethod
  amount: number
  /** "new": an account that the gateway's page will ask for. */
  account: SavedPaymentMethod | 'new' | undefined
  pin: string
  phone: string
}

/** By its id the server recognises a request that a browser has sent again. */
export type WithdrawalRequest = (requestId: string) => Promise<WithdrawalOutcome>

/** The request for the order; nothing when the method has no way of paying out. */
export function withdrawalRequest(order: WithdrawalOrder): WithdrawalRequest | undefined {
  const { method, amount, account, pin, phone } = order
  const code = method.paymentMethodCode
  const gateway = method.gateway || Gateway.Paysafe
  const picked = account === 'new' ? undefined : account
  const isFiltered = Features('account.withdrawal.filteredMethods')?.includes(code)

  if (!gatewayPageMethods.includes(code) && !(usesSavedAccounts(code) && picked) && !isFiltered) return undefined
  if (code === ATM_CASH) {
    const phoneNumber = Number(phone.replace(/\D/g, ''))
    // The code for the machine goes there.
    if (!phoneNumber) return undefined
    const details = { pin4: pin, phoneNumber }
    return (requestId) => paymentsApi.postWithdrawalDetails(requestId, code, amount, gateway, details)
  }
  if (!account && !isFiltered) return (requestId) => paymentsApi.getWithdrawalDetails(requestId, code, amount, gateway)
  // A mapped method may show no list to pick from.
  const mapped =
    code !== 'DEBIT' && mappedTypeOf(code)
      ? paymentsStore.payoutAccounts.entries.find((saved) => saved.type.includes(code) && isUsable(saved))
      : undefined
  return (requestId) =>
    paymentsApi.getWithdrawalRegistrationDetails(requestId, (picked ?? mapped)?.id ?? code, amount, gateway)
}
