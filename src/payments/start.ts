import { onForeground, onLogin, onLogout } from '@/base/lifecycle'
import { holdsLink } from '@/base/webToAppRoute'
import { buildSettings } from '@/brand/buildSettings'
import { onWithdrawalCompletion } from '@/net/accountStreaming'
import { accountStreamingEvents as events } from '@/net/eventNames'
import { WebSocketEventEmitter } from '@/net/WebSocketEventEmitter'
import { BraintreeModule } from '@/platform/nativeModules/BraintreeModule'
import { registrationProgress } from '@/session/account/registrationProgress'
import { registerModal } from '@/ui/overlays/modalRegistry'
import { claimOfUrl } from './gateways/claimOfUrl'
import { paymentPageStore } from './gateways/paymentPageStore'
import { showDropInStandIn } from './gateways/showDropInStandIn'
import { depositWatch, withdrawalWatch } from './outcome/watches'
import { paymentsStore } from './paymentsStore'

export function start(): void {
  const bus = WebSocketEventEmitter.getInstance()
  const catchUp = () => void Promise.all([depositWatch.catchUp(), withdrawalWatch.catchUp()])
  for (const event of [onLogin, onForeground]) event.add(catchUp)
  // A form needs no more than the login has told, should the server not tell it again.
  onLogin.add(() => registrationProgress.isKnown && paymentsStore.accountStatus.set(true))
  for (const watch of [depositWatch, withdrawalWatch]) onLogout.add(() => watch.releaseAll())
  bus.on(events.ACCOUNT_BALANCE_UPDATE, catchUp)
  bus.on(events.DEPOSIT_COMPLETION_UPDATE, () => void depositWatch.catchUp())
  bus.on(events.PAYMENT_REGISTRATION_UPDATE, () => void paymentsStore.reloadPaymentRegistrations())
  // The gateway's own return link ends the page.
  holdsLink.fill((link) => paymentPageStore.page !== undefined && !claimOfUrl(link))
  onWithdrawalCompletion.fill((update) => {
    void paymentsStore.withdrawalCompletitionUpdate(update)
    bus.emit(events.WITHDRAWAL_COMPLETION_UPDATE, update)
  })
  registerModal(
    'paymentPage',
    () => paymentPageStore.page !== undefined,
    async () => (await import('./gateways/PaymentWebViewModal')).PaymentWebViewModal,
    () => paymentPageStore.page?.conclude(),
  )
  if (buildSettings.sandbox) BraintreeModule.showDropIn ??= showDropInStandIn
}
