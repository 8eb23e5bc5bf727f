import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import type { PageProps } from '@/base/routeTable'
// Loaded with the page: a payment that has begun needs it, also when a new release has removed its file.
import '@/payments/gateways/PaymentWebViewModal'
import { lazyView } from '@/ui/lazy/lazyView'
import { DepositV1Screen } from './DepositV1Screen'

const DepositV2Screen = lazyView(async () => (await import('./DepositV2Screen')).DepositV2Screen, { kind: 'page' })

export const DepositScreen = observer(function DepositScreen(props: PageProps<'DEPOSIT_VIEW'>) {
  const Screen = Globals.Features('account.deposit.v2') ? DepositV2Screen : DepositV1Screen
  return <Screen {...props} />
})
