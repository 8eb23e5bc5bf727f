import { buildSettings } from '@/brand/buildSettings'
import { device } from '@/platform/device'
import { httpScheme } from '@/platform/url'

export const APPLE_PAY = 'APPLE_PAY'

/** The operator's page that the checkout replaces. WebKit refuses Apple Pay to a page that has no address. */
export function applePayUrl(): string {
  const host = buildSettings.checkoutHost
  return `${httpScheme(host)}://${host}/checkout.html`
}

/** Browsers ask the server for other methods, so this is about the iOS app. */
export const canPayWithApple = () => !device.isIos || buildSettings.checkoutHost !== ''
