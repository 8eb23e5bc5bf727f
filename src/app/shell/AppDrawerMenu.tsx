/*
 * Wraps the shared drawer menu in an observer that hands it the current patch version.
 */
import { observer } from 'mobx-react-lite'
import { appUpdateStore } from '@/app/updates/appUpdateStore'
import { DrawerMenu } from '@/navigation/drawer/DrawerMenu'

export const AppDrawerMenu = observer(function AppDrawerMenu() {
  return <DrawerMenu patchVersion={appUpdateStore.currentPatchVersion} />
})
