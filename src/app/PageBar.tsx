import { observer } from 'mobx-react-lite'
import { appStore } from '../base/appStore'
import { Globals } from '../base/Globals'
import { SportMenu } from '../navigation/SportMenu'
import { groupOf, pageOf } from './routes'

/** The sport slider above the pages whose group has it. It stays in place while pages change beneath it. */
export const PageBar = observer(function PageBar() {
  const page = pageOf(appStore.visit.routeName)
  const { sliderFeature } = page ? groupOf(page) : {}
  return sliderFeature && Globals.Features(sliderFeature) ? <SportMenu /> : null
})
