import { observer } from 'mobx-react-lite'
import { appStore } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { pageOf } from '@/base/routeTable'
import { SportMenu } from '@/navigation/sportMenu/SportMenu'
import { groupOf, rowOf } from './routes'

/** The sport slider above the pages whose group has one. It stays mounted while pages change beneath it. */
export const PageBar = observer(function PageBar() {
  const { routeName, params } = appStore.visit
  const page = pageOf(routeName)
  const { sliderFeature } = groupOf(page)
  if (!sliderFeature || !Globals.Features(sliderFeature)) return null
  // The page may have been opened by a link or from the list of all sports, so its sport may be out of view.
  const activeSport = rowOf(page).navOptions?.(params)?.activeSport
  return <SportMenu activeSport={activeSport || params.sport} />
})
