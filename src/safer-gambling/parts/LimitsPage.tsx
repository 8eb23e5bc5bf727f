import type { ReactNode } from 'react'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedKeyboardAwareScrollView, ThemedView } from '@/ui/theme/themed'
import { SaveAlert } from './SaveAlert'

/** A scrolling column of sections under the save alert. */
export function LimitsPage({ children }: { children: ReactNode }) {
  return (
    <ThemedView style={styles.page}>
      <ThemedKeyboardAwareScrollView>
        <ThemedView style={styles.content}>{children}</ThemedView>
      </ThemedKeyboardAwareScrollView>
      <SaveAlert />
    </ThemedView>
  )
}

const styles = createStyle({ page: { flex: 1, overflow: 'hidden' }, content: { paddingVertical: 8 } })
