import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import type { CmsWidgetModel } from '@/core'
import { PartNotLoaded } from '@/ui/feedback/NotLoaded'
import { Skeleton } from '@/ui/feedback/Skeleton'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'

type Loading = Pick<CmsWidgetModel, 'failed' | 'reload'>

/** In place of a widget's games while the catalogue loads, or when it has failed to. */
export const WidgetState = observer(function WidgetState({ widget }: { widget: Loading }) {
  if (widget.failed)
    return <PartNotLoaded title={Globals.translate('casino.games_not_loaded')} onRetry={widget.reload} />
  return (
    <ThemedView style={styles.row}>
      {[0, 1, 2].map((key) => (
        <Skeleton key={key} style={styles.tile} />
      ))}
    </ThemedView>
  )
})

const styles = createStyle({
  row: { paddingHorizontal: 16, paddingBottom: 46, flexDirection: 'row', gap: 10 },
  tile: { flex: 1, aspectRatio: 1, borderRadius: 8, backgroundColor: '@casinoGameImageBackground' },
})
