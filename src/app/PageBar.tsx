import { observer } from 'mobx-react-lite'
import { appStore } from '../base/appStore'
import { Globals } from '../base/Globals'
import { SportMenu } from '../navigation/SportMenu'
import { groupOf, pageOf, rowOf } from './routes'

/** The sport slider above the pages whose group has it. It stays in place while pages change beneath it. */
export const PageBar = observer(function PageBar() {
  const { routeName, params } = appStore.visit
  const page = pageOf(routeName)
  const { sliderFeature } = page ? groupOf(page) : {}
  if (!sliderFeature || !Globals.Features(sliderFeature)) return null
  // A game may be opened from a list of all sports, so its own sport may be out of sight.
  const header = page && rowOf(page).header
  return <SportMenu activeSport={header && (header(params)?.activeSport || params.sport)} />
})
