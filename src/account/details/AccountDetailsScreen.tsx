import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import type { PageProps } from '@/base/routeTable'
import { AccountDetailsV2View } from './AccountDetailsV2View'
import { MyDetailsView } from './MyDetailsView'

export const AccountDetailsScreen = observer(function AccountDetailsScreen({ params }: PageProps<'ACCOUNT_DETAILS'>) {
  // A review that the operator asks for needs the form, since the list can't be edited.
  return Globals.Features('account.layout.v2') && !params.updateModal ? <AccountDetailsV2View /> : <MyDetailsView />
})
