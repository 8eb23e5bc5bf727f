import { Globals } from '@/base/Globals'
import { buildSettings } from '@/brand/buildSettings'
import { domainStore } from '@/config/domainStore'
import { scriptLiteral } from '@/core/wire/pageBridge'
import { hostOf, isLoopback } from '@/platform/url'

/** Whether the URL is encrypted and on one of these hosts (separated by commas) or below it. */
export function isOnHost(url: string | undefined, hosts: string): boolean {
  const host = hostOf(url ?? '')
  return host !== undefined && hosts.split(',').some((each) => each && `.${host}`.endsWith(`.${each.trim()}`))
}

/** These providers refuse to run inside another app. */
export const opensOutside = (url: string) => isOnHost(url, `${buildSettings.venmoHost},${buildSettings.interacHost}`)

/** A checkout script runs with the site's origin on phones, so the server's reply alone can't name it. */
const mayLoadScript = (url: string | undefined): url is string =>
  isOnHost(url, buildSettings.checkoutScriptHosts) ||
  (isLoopback(domainStore.domain) && isLoopback(hostOf(url ?? '') ?? ''))

/** `script` runs once the body has loaded. Write every value in it with `scriptLiteral`. */
export const documentOf = ({ head = '', body = '', script }: { head?: string; body?: string; script: string }) =>
  `<!doctype html><html lang="en"><head><meta charset="utf-8"><title>Payment</title>` +
  `<meta name="viewport" content="width=device-width, initial-scale=1.0, maximum-scale=1.0">${head}</head>` +
  `<body>${body}<script>addEventListener('load', () => {${script}})</script></body></html>`

/**
 * Runs `start` with the provider's script loaded. A failure of either ends the page, which has no other way out, and so
 * does a script from elsewhere: its URL opened as a link would show the customer its source.
 */
export const withProviderScript = (url: string | undefined, start: string) => `
  const fail = () => appBridge.post({ code: 'PAYMENT_ERROR', error: ${scriptLiteral(Globals.translate('payments.gateway_unavailable'))} })
  ${mayLoadScript(url) ? loadScript(url, start) : 'fail()'}`

const loadScript = (url: string, start: string) => `
  const provider = document.createElement('script')
  provider.async = true
  provider.src = ${scriptLiteral(url)}
  provider.onerror = fail
  provider.onload = () => { try { ${start} } catch { fail() } }
  document.head.appendChild(provider)`

/** Defines `postForm(action, fields, properties)`. A field's name can shadow a member of its form, hence the order. */
export const postFormScript = `
  const postForm = (action, fields, properties) => {
    const form = Object.assign(document.createElement('form'), { method: 'post', action, hidden: true }, properties)
    const inputs = fields.map(([name, value]) => Object.assign(document.createElement('input'), { type: 'text', name, value: value || '' }))
    form.append(...inputs)
    document.body.appendChild(form)
    HTMLFormElement.prototype.submit.call(form)
  }`
