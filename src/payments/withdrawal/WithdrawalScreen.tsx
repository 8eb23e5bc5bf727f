import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import type { PageProps } from '@/base/routeTable'
// Loaded with the page: a payment that has begun needs it, also when a new release has removed its file.
import '@/payments/gateways/PaymentWebViewModal'
import { lazyView } from '@/ui/lazy/lazyView'
import { WithdrawalV1Screen } from './WithdrawalV1Screen'

const WithdrawalV2Screen = lazyView(async () => (await import('./WithdrawalV2Screen')).WithdrawalV2Screen, {
  kind: 'page',
})

export const WithdrawalScreen = observer(function WithdrawalScreen(props: PageProps<'WITHDRAWAL_VIEW'>) {
  const Screen = Globals.Features('account.withdrawal.v2') ? WithdrawalV2Screen : WithdrawalV1Screen
  return <Screen {...props} />
})
