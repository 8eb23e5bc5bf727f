/*
 * Lists a customer's saved payment methods and tells whether a withdrawal method is ready to use.
 * A method that needs enrollment is checked by the account's enrollment, any other by whether a
 * usable saved method exists that it can pay to. Registering opens an enrollment order and answers
 * with the URL of its hosted page.
 */
import { flag, text } from '@sandbox/http/parameters'
import { service, type Service } from '@sandbox/http/service'
import { dollars } from '@sandbox/world/accounts/Account'
import { withdrawalMethods } from '@sandbox/world/payments/methods'
import { checkoutOf } from './checkoutOf'

const cardTypes = ['CARD', 'PUSH_DEBIT', 'CREDIT']

const methodOf = (code: string) => withdrawalMethods.find((method) => method.code === code)

export const savedMethodServices: readonly Service[] = [
  ...(['GET payment/registrations', 'GET payment/registrations/:gateway'] as const).map((at) =>
    service({
      name: 'paymentRegistrations',
      at,
      session: 'needed',
      reads: { gateway: text, forWithdrawals: flag, forDeposit: flag },
      answer({ world: { payments }, session: { account }, params: { gateway, forWithdrawals, forDeposit } }) {
        // Either flag narrows the list to the usable methods; without one, all the account's saved
        // methods are returned.
        const saved = forWithdrawals || forDeposit ? payments.saved.usable(account) : payments.saved.of(account)
        // An empty gateway matches every method. The net is taken in cents before conversion:
        // 5,000 in and 2,000 out gives 50, 20 and 30 dollars.
        return {
          registrations: saved
            .filter((each) => (!gateway || each.gateway === gateway) && (!forDeposit || cardTypes.includes(each.type)))
            .map(({ deposited, withdrawn, ...rest }) => ({
              ...rest,
              deleted: false,
              totalDeposits: dollars(deposited),
              totalWithdrawals: dollars(withdrawn),
              netDeposit: dollars(deposited - withdrawn),
            })),
        }
      },
    }),
  ),
  service({
    name: 'refreshPaymentMethod',
    at: 'GET payment/registrations/refresh/:gateway/',
    session: 'needed',
    reads: { paymentMethod: text },
    answer({ world: { payments }, session: { account }, params }) {
      const method = methodOf(params.paymentMethod)
      if (method?.needsEnrollment)
        return { value: payments.saved.isEnrolled(account, method.code) ? 'SUCCESS' : 'ACCOUNT_DOES_NOT_EXISTS' }
      // An unknown method code makes the test undefined for every saved method, so it ends in the
      // same reply as having none saved.
      const hasSaved = payments.saved.usable(account).some(({ type }) => method?.paysTo.includes(type))
      return hasSaved ? { value: 'SUCCESS' } : { details: 'SAVED_CARDS_DOES_NOT_EXISTS.' }
    },
  }),
  service({
    name: 'getGatewayEnrollmentURL',
    at: 'POST payment/register',
    session: 'needed',
    reads: { paymentMethod: text },
    answer({ world, session, params, provider }) {
      const method = methodOf(params.paymentMethod)
      // An unknown code and a method without enrollment both fail here, before any order is
      // opened.
      if (!method?.needsEnrollment) return { status: 'FAILED' }
      const { url } = checkoutOf(world.payments.openEnrollment(session.account, method), 'hosted', provider)
      return { status: 'SUCCESS', url }
    },
  }),
]
