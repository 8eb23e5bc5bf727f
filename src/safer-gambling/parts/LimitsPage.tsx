import type { ReactNode } from 'react'
import type { TranslationKey } from '@/brand/translations/TextKey'
import { AccountPage } from '@/ui/layout/AccountPage'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedKeyboardAwareScrollView, ThemedView } from '@/ui/theme/themed'
import { SaveAlert } from './SaveAlert'

interface LimitsPageProps {
  title: TranslationKey
  children: ReactNode
}

/** A scrolling column of sections under the save alert. */
export function LimitsPage({ title, children }: LimitsPageProps) {
  return (
    <AccountPage kind="bare" title={title}>
      <ThemedView style={styles.page}>
        <ThemedKeyboardAwareScrollView>
          <ThemedView style={styles.content}>{children}</ThemedView>
        </ThemedKeyboardAwareScrollView>
        <SaveAlert />
      </ThemedView>
    </AccountPage>
  )
}

const styles = createStyle({ page: { flex: 1, overflow: 'hidden' }, content: { paddingVertical: 8 } })
