import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Globals } from '@/base/Globals'
import { SubPageHeader } from '@/ui/header/SubPageHeader'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedKeyboardAwareScrollView, ThemedView } from '@/ui/theme/themed'

interface AccountPageProps {
  /** For the second layout, in which the router renders no header. */
  title: string
  /** `form` and `cards` scroll and differ in their margins; a `list` scrolls by itself. */
  kind?: 'form' | 'cards' | 'list'
  /** Stays below the scrolling part. */
  footer?: ReactNode
  children: ReactNode
}

export const AccountPage = observer(function AccountPage({ title, kind = 'form', footer, children }: AccountPageProps) {
  // The bottom menu, where there is one, keeps the page clear of the home indicator.
  const { bottom } = useSafeAreaInsets()
  return (
    <ThemedView style={[styles.page, !Globals.Features('bottomMenu') && { paddingBottom: bottom }]}>
      {Globals.Features('account.layout.v2') && <SubPageHeader title={title} />}
      {kind === 'list' ? (
        children
      ) : (
        <ThemedKeyboardAwareScrollView>
          <ThemedView style={styles[kind]}>{children}</ThemedView>
        </ThemedKeyboardAwareScrollView>
      )}
      {footer ? <ThemedView style={styles.footer}>{footer}</ThemedView> : null}
    </ThemedView>
  )
})

const styles = createStyle({
  page: { flex: 1 },
  form: { padding: 16 },
  cards: { paddingVertical: 8 },
  footer: { paddingHorizontal: 16, paddingVertical: 8 },
})
