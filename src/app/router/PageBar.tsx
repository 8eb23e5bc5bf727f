import { observer } from 'mobx-react-lite'
import { appStore } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { pageOf } from '@/base/routeTable'
import { SportMenu } from '@/navigation/sportMenu/SportMenu'
import { groupOf, rowOf } from './routes'

/** The sport slider above the pages whose group has it. It stays in place while pages change beneath it. */
export const PageBar = observer(function PageBar() {
  const { routeName, params } = appStore.visit
  const page = pageOf(routeName)
  const { sliderFeature } = groupOf(page)
  if (!sliderFeature || !Globals.Features(sliderFeature)) return null
  // The page may have been opened by a link or from a list of all sports, so its own sport may be out of sight.
  const activeSport = rowOf(page).navOptions?.(params)?.activeSport
  return <SportMenu activeSport={activeSport || params.sport} />
})
