import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { lazyView } from '@/ui/lazy/lazyView'
import { placeholder } from '@/ui/lazy/placeholder'
import { BottomMenuV2 } from './BottomMenuV2'

// Other brands' layouts load only when enabled.
const BottomMenuV1 = lazyView(async () => (await import('./BottomMenuFixed')).BottomMenuV1, {
  loading: placeholder(52),
})
const BottomMenuV3 = lazyView(async () => (await import('./BottomMenuFixed')).BottomMenuV3, {
  loading: placeholder(52),
})

/** The bottom bar, in the layout that the features select. */
export const BottomMenu = observer(function BottomMenu() {
  if (Globals.Features('bottomMenu.v2')) return <BottomMenuV2 />
  return Globals.Features('bottomMenu.v3') ? <BottomMenuV3 /> : <BottomMenuV1 />
})
