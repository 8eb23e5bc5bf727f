import type { LegendListRef } from '@legendapp/list/react-native'
import type { ReactElement, Ref } from 'react'
import { Platform, StyleSheet, type ViewStyle } from 'react-native'
import { pressesWhileTyping } from '@/ui/controls/pressesWhileTyping'
import { PageList } from '@/ui/layout/PageList'
import { useIsPainted } from '@/ui/layout/useIsPainted'
import type { ListRow } from './ListRow'

interface RowListProps {
  rows: readonly ListRow[]
  ref?: Ref<LegendListRef>
  header?: ReactElement | null | undefined
}

/** Of a game below its league's name. A lower guess would draw games below the screen before the first price shows. */
const usualHeight = 161
/** Enough for a fast fling, and no more: off-screen rows cost time on every price update. */
const drawDistance = 150

const keepsPlace = { data: true, size: true }

/** A virtualised page of rows. Rows inserted above the viewport don't shift it. */
export function RowList({ rows, ref, header }: RowListProps) {
  // The list divides by the average height of its first 20 rows, and hangs if that is 0.
  const startsFlat = rows.slice(0, 20).every(({ height }) => height === 0)
  // The rows below the screen wait for the first paint. `extraData` has the list look for them then.
  const isPainted = useIsPainted()
  return (
    <PageList
      ref={ref}
      data={rows}
      keyExtractor={({ key }) => key}
      getItemType={({ kind }) => kind}
      getFixedItemSize={({ height }) => (startsFlat ? undefined : height)}
      renderItem={({ item }) => item.draw()}
      estimatedItemSize={usualHeight}
      drawDistance={isPainted ? drawDistance : 0}
      extraData={isPainted}
      maintainVisibleContentPosition={keepsPlace}
      ListHeaderComponent={header}
      showsVerticalScrollIndicator={false}
      {...pressesWhileTyping}
      style={styles.list}
      contentContainerStyle={styles.content}
    />
  )
}

/** Without its own layer, a browser may draw the whole list again in every frame of a scroll. */
const ownLayer = Platform.OS === 'web' ? ({ willChange: 'scroll-position' } as ViewStyle) : null

const styles = StyleSheet.create({ list: { flex: 1, ...ownLayer }, content: { paddingBottom: 16 } })
