import { Globals } from '@/base/Globals'
import { formatAmount } from '@/core/money'
import { scriptLiteral } from '@/core/wire/pageBridge'
import type { DepositCompletion } from '@/net/replies/pushes'
import { paymentsApi } from '@/net/requests/payments'
import { failureTitle, goHome, showResultWithDetail, successText } from '@/payments/outcome/notices'
import { hostOf } from '@/platform/url'
import { accountStore } from '@/session/account/accountStore'
import type { GatewayHandler, GatewayPage } from './GatewayPage'
import { documentOf, postFormScript } from './pageParts'

const style = `<style>
  .ilixium-blanket { position: fixed; inset: 0; z-index: 1; background: #000; opacity: 0.5 }
  .ilixium-iframe-form { display: none }
  .ilixium-iframe { position: absolute; top: 0; left: 0; z-index: 2; width: 100%; height: 100%; border: 0; background: transparent }
  @media (max-width: 767px) { .ilixium-iframe { min-height: 600px } }
  @media (max-width: 330px) { .ilixium-iframe { min-height: 480px } }
</style>`

const launcher = `${postFormScript}
  window.ilixium = {
    launch(url, merchantId, requestKey, digest) {
      const add = (tag, properties) => document.body.appendChild(Object.assign(document.createElement(tag), properties))
      add('div', { className: 'ilixium-blanket' })
      add('iframe', { className: 'ilixium-iframe', name: 'ilixium', title: 'Card payment' })
      postForm(url, Object.entries({ merchantId, requestKey, digest }), { className: 'ilixium-iframe-form', target: 'ilixium' })
    },
  }`

/** Its page posts no messages: the result comes over the account stream. */
export const ilixiumHandler = {
  getHtml({ url = '', merchantId, requestKey, digest }, type) {
    if (type === 'withdrawal' || !hostOf(url)) return undefined
    const values = [url, merchantId, requestKey, digest].map(scriptLiteral).join(', ')
    return documentOf({ head: style, script: `${launcher}\nilixium.launch(${values})` })
  },
} satisfies GatewayHandler

export async function ilixiumStatusUpdate(update: DepositCompletion, page: GatewayPage): Promise<void> {
  const { description, depositId, errorCode } = update
  if (!['SUCCESS', 'CANCELLED', 'ERROR', 'FAILURE', 'FAILED'].includes(description)) return
  let status: { amount: number; currency?: string } | undefined
  const completed = (requested: number) => {
    const { amount = requested, currency = accountStore.currency } = status ?? {}
    return showResultWithDetail(successText(false), `${formatAmount(amount)} ${currency}`, goHome)
  }
  const text = description === 'CANCELLED' ? Globals.translate('deposit.canceled') : failureTitle(false)
  return page.conclude({ completed, none: () => showResultWithDetail(text, errorCode) }, async () => {
    if (description !== 'SUCCESS') return 'none'
    status = await paymentsApi.getDepositStatus(depositId).catch(() => undefined)
    return 'completed'
  })
}
