import { Globals } from '@/base/Globals'
import { lazyView } from '@/ui/lazy/lazyView'
import { BottomMenuV2 } from './BottomMenuV2'

// Layouts of other brands, which load only where one is on.
const BottomMenuV1 = lazyView(async () => (await import('./BottomMenuFixed')).BottomMenuV1)
const BottomMenuV3 = lazyView(async () => (await import('./BottomMenuFixed')).BottomMenuV3)

/** The bar at the bottom of the window, in the layout that the features choose. */
export function BottomMenu() {
  if (Globals.Features('bottomMenu.v2')) return <BottomMenuV2 />
  return Globals.Features('bottomMenu.v3') ? <BottomMenuV3 /> : <BottomMenuV1 />
}
