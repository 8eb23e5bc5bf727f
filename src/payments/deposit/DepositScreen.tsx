import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import type { PageProps } from '@/base/routeTable'
import { lazyView } from '@/ui/lazy/lazyView'
import { DepositV1Screen } from './DepositV1Screen'

const DepositV2Screen = lazyView(async () => (await import('./DepositV2Screen')).DepositV2Screen, { kind: 'page' })

export const DepositScreen = observer(function DepositScreen(props: PageProps<'DEPOSIT_VIEW'>) {
  return Globals.Features('account.deposit.v2') ? <DepositV2Screen /> : <DepositV1Screen {...props} />
})
