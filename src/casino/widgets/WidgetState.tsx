import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { TilesSkeleton } from '@/cms/pages/LobbySkeleton'
import type { CmsWidgetModel } from '@/core'
import { PartNotLoaded } from '@/ui/feedback/NotLoaded'

type Loading = Pick<CmsWidgetModel, 'failed' | 'reload' | 'repeat'>

/** In place of a widget's games while the catalogue loads, or when it has failed to. */
export const WidgetState = observer(function WidgetState({ widget }: { widget: Loading }) {
  if (widget.failed) return <PartNotLoaded title={Globals.translate('casino.games_not_loaded')} of={widget} />
  return <TilesSkeleton />
})
