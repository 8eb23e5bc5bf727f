import { Constants } from '@/base/Constants'
import { Globals } from '@/base/Globals'
import { path, serialize } from '@/core/url'
import { paymentsReplies } from '@/net/replies/payments'
import { get, post, serviceClient, sessionHeader, type Body, type Id } from '@/net/serviceClient'

// By its `requestId` the server recognises a payment that a browser sends again, as it does by itself when the
// connection breaks before the reply. It also keeps caches from answering for a withdrawal, which is a GET.
export const paymentsApi = serviceClient(paymentsReplies, {
  deposit: (requestId: string, type: string, amount: Id, bonusCode = '', gateway = '', extraFields: Body = {}) =>
    post('payment', path`/deposit/${type}/${amount}/CASH/${bonusCode || 0}?gateway=${gateway || type}`, {
      query: { requestId },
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
      headers: { Accept: 'application/json, text/javascript, */*; q=0.01', ...sessionHeader() },
    }),
  getWithdrawalLimits: () => get('payment', '/withdraw/punterlimits'),
  getWithdrawalDetails: (requestId: string, method: Id, amount: Id, gateway: string) =>
    get('payment', path`/withdraw/${method}/${amount}/?gateway=${gateway}`, { query: { requestId } }),
  postWithdrawalDetails: (requestId: string, method: Id, amount: Id, gateway: string, details: Body) =>
    post('payment', path`/withdraw/${method}/${amount}/?gateway=${gateway}`, {
      json: details,
      query: { requestId },
    }),
  getWithdrawalRegistrationDetails: (requestId: string, method: Id, amount: Id, gateway: string) =>
    get('payment', path`/withdraw/${method}/${amount}/CASH?gateway=${gateway}`, { query: { requestId } }),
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
      headers: { Accept: 'application/json', ...sessionHeader() },
    }),
})
