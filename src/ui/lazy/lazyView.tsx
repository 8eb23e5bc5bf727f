import type { ComponentType, ReactNode } from 'react'
import { Globals } from '@/base/Globals'
import { Link } from '@/ui/controls/Link'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { lateView } from './lateView'

/** A part of a page whose code comes when it is first drawn. A customer who misses it is told, and can ask for it. */
export const lazyView = <Props extends object>(load: () => Promise<ComponentType<Props>>, waiting?: ReactNode) =>
  lateView(load, waiting, (retry) => <PartNotLoaded onRetry={retry} />)

/** Stands where one part of a page failed while the rest is there. */
export function PartNotLoaded({ onRetry }: { onRetry: () => void }) {
  return (
    <ThemedView accessibilityLiveRegion="polite" style={styles.notice}>
      <ThemedText style={styles.text}>{Globals.translate('page.part_not_loaded')}</ThemedText>
      <Link onPress={onRetry}>{Globals.translate('forms.try_again')}</Link>
    </ThemedView>
  )
}

const styles = createStyle({
  notice: {
    minHeight: 76,
    margin: 8,
    padding: 12,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    borderRadius: 6,
    backgroundColor: '@dark1',
  },
  text: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: '@light2' },
})
