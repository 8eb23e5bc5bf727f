import { Constants } from '@/base/Constants'
import { Globals } from '@/base/Globals'
import { path, serialize } from '@/core/url'
import { auto, classicClient, classicPost } from '@/net/classicClient'
import { paymentsClassicReplies, paymentsReplies } from '@/net/replies/payments'
import { get, post, serviceClient, session, type Body, type Id } from '@/net/serviceClient'

/**
 * A browser sends a request again by itself when its connection breaks before the reply, even a POST. By this key the
 * server recognises a payment that it has taken already, and no cache can answer for a withdrawal, which is a GET.
 */
const once = () => ({ requestId: Date.now().toString(36) + Math.random().toString(36).slice(2) })

export const paymentsApi = serviceClient(paymentsReplies, {
  deposit: (type: string, amount: Id, bonusCode = '', gateway = '', extraFields: Body = {}) =>
    post('payment', path`/deposit/${type}/${amount}/CASH/${bonusCode || 0}?gateway=${gateway || type}`, {
      query: once(),
      ...(Object.keys(extraFields).length && { json: extraFields }),
    }),
  depositResponse: (
    gateway: string,
    transRef: string,
    status: string,
    paymentHandleToken: string,
    paymentMethod: string,
    action = 'DEPOSIT',
    stage = '',
  ) =>
    get('payment', path`/depositResponse/${gateway}`, {
      query: { transRef, status, paymentHandleToken, paymentMethod, action, stage },
    }),
  getDepositStatus: (depositId: Id) => get('payment', path`/deposit/status/${depositId}`),
  depositLimits: () =>
    get('payment', '/deposit/limits', {
      query: Globals.Features('account.deposit.applePayFilter') ? { isIOS: Constants.device.isIos } : {},
    }),
  maxMonthlyDepositLimit: () => get('baseApi', '/accounts/maxMonthlyDepositLimit'),
  checkForDeposits: (filter: Body) => post('payment', '/deposits/search', { json: filter }),
  getBraintreeToken: () => get('payment', '/token/BRAINTREE'),
  paymentRegistrations: (gateway = '', forWithdrawals = false, forDeposit = false) =>
    get('payment', gateway ? path`/registrations/${gateway}` : '/registrations', {
      query: { forWithdrawals, forDeposit },
    }),
  refreshPaymentMethod: (paymentMethod: string, gateway: string) =>
    get('payment', path`/registrations/refresh/${gateway}/?paymentMethod=${paymentMethod}`),
  getGatewayEnrollmentURL: (paymentMethod: string, gateway: string) =>
    post('payment', path`/register?gateway=${gateway}`, {
      text: serialize({ paymentMethod }),
      headers: { Accept: 'application/json, text/javascript, */*; q=0.01', ...session() },
    }),
  getWithdrawalLimits: () => get('payment', '/withdraw/punterlimits'),
  getWithdrawalDetails: (method: Id, amount: Id, gateway: string) =>
    get('payment', path`/withdraw/${method}/${amount}/?gateway=${gateway}`, { query: once() }),
  postWithdrawalDetails: (method: Id, amount: Id, gateway: string, details: Body) =>
    post('payment', path`/withdraw/${method}/${amount}/?gateway=${gateway}`, {
      json: details,
      query: once(),
    }),
  getWithdrawalRegistrationDetails: (method: Id, amount: Id, gateway: string) =>
    get('payment', path`/withdraw/${method}/${amount}/CASH?gateway=${gateway}`, { query: once() }),
  thirdPartyDetermination: (determination: Id | boolean, transactionRef: string, details: Body = {}, documentId: Id) =>
    post(
      'payment',
      path`/withdraw/thirdPartyDetermination?thirdPartyUserDetermination=${determination}&transactionRef=${transactionRef}&documentId=${documentId}`,
      { json: details },
    ),
  resumeWithdrawal: (withdrawal: Body = {}) => post('payment', '/withdraw/resume', { json: withdrawal }),
  searchWithdrawals: (filter: Body = {}) => post('payment', '/withdrawals/search', { json: filter }),
  cancelWithdrawal: (transactionId: Id) =>
    post('payment', path`/withdraw/cancel/${transactionId}`, {
      headers: { Accept: 'application/json', ...session() },
    }),
})

export const paymentsClassicApi = classicClient(paymentsClassicReplies, {
  getBonusDetails: classicPost('bonusCode', auto.session),
})
