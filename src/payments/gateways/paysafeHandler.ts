import { Globals } from '@/base/Globals'
import { buildSettings } from '@/brand/buildSettings'
import { formatMoney } from '@/core/money'
import { is } from '@/core/wire/checks'
import { scriptLiteral } from '@/core/wire/pageBridge'
import { paymentsApi } from '@/net/requests/payments'
import type { PaymentState } from '@/payments/outcome/attempts'
import { failureTitle, goHome, showResult, showResultWithDetail, successText } from '@/payments/outcome/notices'
import { paymentsStore } from '@/payments/paymentsStore'
import { Gateway } from '@/payments/paymentTypes'
import { openOutside } from '@/platform/links/openOutside'
import { getConfig, pairFormFields } from './formFields'
import type { GatewayHandler, GatewayPage } from './GatewayPage'
import { documentOf, withProviderScript } from './pageParts'

const { translate } = Globals

/** What the server has recorded; any other status is a no. */
const recorded = new Map<string, PaymentState>([
  ['SUCCESS', 'completed'],
  ['PENDING', 'pending'],
])

/** What is reported when the customer closes the checkout at each stage. */
const closeStages = new Map([
  ['PAYMENT_HANDLE_NOT_CREATED', { status: 'FAILED', isCancelled: true }],
  ['PAYMENT_HANDLE_CREATED', { status: 'SUCCESS', isCancelled: true }],
  ['PAYMENT_HANDLE_REDIRECT', { status: 'SUCCESS', isCancelled: false }],
])

function resultOf(data: unknown) {
  const { paymentHandleToken, paymentMethod } = is.record(data) ? data : {}
  return {
    token: is.text(paymentHandleToken) ? paymentHandleToken : '',
    method: is.text(paymentMethod) ? paymentMethod : '',
  }
}

/** Reports what the checkout has said. Resolves with what the server makes of it: it may not list the payment yet. */
async function report(page: GatewayPage, status: string, data?: unknown, stage = ''): Promise<PaymentState> {
  const { token, method } = resultOf(data)
  const action = page.withdrawal ? 'WITHDRAW' : 'DEPOSIT'
  const transRef = page.options.apiData.requestKey ?? ''
  const reply = await paymentsApi
    .depositResponse(Gateway.Paysafe, transRef, status, token, method, action, stage)
    .catch(() => undefined)
  if (!reply?.status) return 'unknown'
  return recorded.get(reply.status) ?? 'none'
}

export const paysafeHandler = {
  getHtml(reply) {
    const token = pairFormFields(reply).get('token')
    const options = getConfig(reply, 'requestJson')
    if (!token || !options) return undefined
    const setup = `paysafe.checkout.setup(${scriptLiteral(token)}, ${scriptLiteral(options)},
      (instance, error, result) => {
        if (error && error.detailedMessage) appBridge.post({ code: 'PAYMENT_ERROR', data: result, error: error.detailedMessage })
        else if (result && result.paymentHandleToken) appBridge.post({ code: 'PAYMENT_SUCCESS', data: result })
      },
      (stage) => appBridge.post({ code: 'CLOSE', data: stage }))`
    return documentOf({ script: withProviderScript(reply.url, setup) })
  },

  onSuccess(data, page) {
    const { withdrawal } = page
    const show = (text: string, afterwards?: () => void) => (amount: number) => {
      paymentsStore.trackAnalytics(amount, withdrawal)
      showResultWithDetail(text, formatMoney(amount), () => {
        afterwards?.()
        goHome()
      })
    }
    const completed = show(successText(withdrawal))
    const isCash = !withdrawal && resultOf(data).method === 'PAYSAFECASH'
    const payAtStore = show(translate('deposit.paysafecash_note'), () => openOutside(buildSettings.paysafeCashUrl))
    return page.conclude(
      {
        completed,
        ...(withdrawal && { pending: completed }),
        ...(isCash && { pending: payAtStore }),
        none: () => showResultWithDetail(failureTitle(withdrawal), ''),
      },
      async () => {
        const state = await report(page, 'SUCCESS', data)
        // The server has recorded a voucher, which the customer has yet to pay.
        return isCash && state === 'completed' ? 'pending' : state
      },
    )
  },

  onError: (message, page, data) =>
    page.conclude({ none: () => showResult(failureTitle(page.withdrawal), message) }, async () => {
      await report(page, 'FAILED', data)
      return 'none'
    }),

  onClose(data, page) {
    const stage = closeStages.get(String(data))
    if (!stage) return page.conclude()
    const none = () => showResult(failureTitle(page.withdrawal), translate('deposit.error.deposit_not_processed'))
    return page.conclude(stage.isCancelled ? { none } : { none: undefined, unknown: undefined }, async () => {
      const state = await report(page, stage.status, undefined, String(data))
      // With a payment handle the money may be on its way, unless the server refuses it. The report itself is no payment.
      return stage.status === 'FAILED' || state === 'none' ? 'none' : 'unknown'
    })
  },
} satisfies GatewayHandler
