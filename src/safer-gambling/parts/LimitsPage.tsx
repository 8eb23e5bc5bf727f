import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { Globals } from '@/base/Globals'
import type { TranslationKey } from '@/brand/translations/TextKey'
import { SubPageHeader } from '@/ui/header/SubPageHeader'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedKeyboardAwareScrollView, ThemedView } from '@/ui/theme/themed'
import { SaveAlert } from './SaveAlert'

interface LimitsPageProps {
  /** For the second layout, in which the router renders no header. */
  title: TranslationKey
  children: ReactNode
}

/** A scrolling column of sections under the save alert. */
export const LimitsPage = observer(function LimitsPage({ title, children }: LimitsPageProps) {
  return (
    <>
      {Globals.Features('account.layout.v2') && <SubPageHeader title={Globals.translate<string>(title)} />}
      <ThemedView style={styles.page}>
        <ThemedKeyboardAwareScrollView>
          <ThemedView style={styles.content}>{children}</ThemedView>
        </ThemedKeyboardAwareScrollView>
        <SaveAlert />
      </ThemedView>
    </>
  )
})

const styles = createStyle({ page: { flex: 1, overflow: 'hidden' }, content: { paddingVertical: 8 } })
