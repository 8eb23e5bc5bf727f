import { Globals } from '@/base/Globals'
import { formatMoney } from '@/core/money'
import { is } from '@/core/wire/checks'
import { scriptLiteral } from '@/core/wire/pageBridge'
import { failureTitle, goHome, showResult, showResultWithDetail, successText } from '@/payments/outcome/notices'
import { getConfig } from './formFields'
import type { GatewayHandler } from './GatewayPage'
import { documentOf, withProviderScript } from './pageParts'

const { translate } = Globals

const style = '<style>._pnm_ifr { height: 100vh; width: calc(100vw - 20px); border: 1px solid #fff }</style>'

const callback = `
  window.handlePnmCallback = (data) => {
    const status = data && data.status
    if (status === 'error') appBridge.post({ code: 'PAYMENT_ERROR', data, error: data.detailedMessage })
    if (status !== 'complete' && status !== 'exit') return
    appBridge.post({ code: status === 'complete' ? 'PAYMENT_SUCCESS' : 'CLOSE', data })
    PNM.close()
  }`

export const payNearMeHandler = {
  getHtml(reply, type) {
    const { order_token, actions } = getConfig(reply, 'pnmInitBaseObject') ?? {}
    if (!order_token) return undefined
    const options = {
      order_token,
      callback: 'handlePnmCallback',
      target: 'container',
      show_header: false,
      auto_resize: true,
      language: 'en',
      actions,
    }
    const start = `PNM.init(${scriptLiteral(options)}); PNM.launch(${scriptLiteral(type)})`
    const script = callback + withProviderScript(reply.url, start)
    return documentOf({ head: style, body: '<div id="container"></div>', script })
  },

  onSuccess(data, page) {
    const { withdrawal } = page
    const { message, payment } = is.record(data) ? data : {}
    const isCancelled = Array.isArray(message) && String(message[0]).includes('canceled')
    const isCash = is.record(payment) && String(payment.payment_account).toUpperCase().includes('CASH')
    const completed = (amount: number) =>
      showResultWithDetail(successText(withdrawal), isCash ? '' : formatMoney(amount), goHome)
    const cancelled = () =>
      showResultWithDetail(translate(withdrawal ? 'withdrawal.cancel.para2' : 'deposit.canceled'), '')
    const payAtStore = () => showResultWithDetail(translate('deposit.pending'), '', goHome)
    return page.conclude(
      { completed, pending: withdrawal ? (isCancelled ? cancelled : completed) : payAtStore, none: cancelled },
      async () => (isCancelled ? 'none' : isCash && !withdrawal ? 'pending' : 'unknown'),
    )
  },

  onError: (message, page) =>
    page.conclude({ none: () => showResult(failureTitle(page.withdrawal), message) }, async () => 'none'),

  onClose: (_, page) => page.conclude(),
} satisfies GatewayHandler
