import { pageBridgeScript } from '@/core/wire/pageBridge'
import { html } from './Content'
import { page } from './page'

/** The parents that the guard trusts too: this machine, the server's own host, and a page that the app built. */
export const isTrustedOriginSource = `(origin) => {
  if (origin === 'null') return true
  const { hostname } = new URL(origin)
  return hostname === location.hostname || /^((.+\\.)?localhost|\\[::1\\]|127(\\.\\d+){3})$/.test(hostname)
}`

/** Defines `appBridge`. For a page with a look of its own: put it before the page's other scripts. */
export const bridgeScriptTag = `<script>${pageBridgeScript({ trustsParent: isTrustedOriginSource })}</script>`

/** A page for the app's web view, with `appBridge`. Escape values with `escapeHtml`, in scripts with `scriptLiteral`. */
export const framedPage = (title: string, body: string, status?: number) =>
  html(page(title, bridgeScriptTag + body), status)
