/*
 * Chooses between three account overviews by feature: v3 is asked first and so wins over v2, and
 * V1 is shown when neither is on. V1 is imported directly, the other two by a dynamic import when
 * lazyView asks for them.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { PageSkeleton } from '@/ui/feedback/PageSkeleton'
import { lazyView } from '@/ui/lazy/lazyView'
import { AccountOverviewV1 } from './AccountOverviewV1'

const asPage = { kind: 'page', loading: <PageSkeleton /> } as const
const AccountOverviewV2 = lazyView(async () => (await import('./v2/AccountOverviewV2')).AccountOverviewV2, asPage)
const AccountOverviewV3 = lazyView(async () => (await import('./AccountOverviewV3')).AccountOverviewV3, asPage)

export const AccountOverviewScreen = observer(function AccountOverviewScreen() {
  if (Globals.Features('account.layout.v3')) return <AccountOverviewV3 />
  return Globals.Features('account.layout.v2') ? <AccountOverviewV2 /> : <AccountOverviewV1 />
})
