import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Globals } from '@/base/Globals'
import type { TranslationKey } from '@/brand/translations/TextKey'
import { SubPageHeader } from '@/ui/header/SubPageHeader'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedKeyboardAwareScrollView, ThemedView } from '@/ui/theme/themed'

interface AccountPageProps {
  /** Shown in the second layout, in which the router renders no header. */
  title: TranslationKey
  /** `form` and `cards` scroll and differ in their margins; the content of a `bare` page scrolls by itself. */
  kind?: 'form' | 'cards' | 'bare'
  /** Stays below the scrolling part. */
  footer?: ReactNode
  children: ReactNode
}

/** The frame of every account and payment page, in both layouts. */
export const AccountPage = observer(function AccountPage({ title, kind = 'form', footer, children }: AccountPageProps) {
  // The bottom menu, where there is one, keeps the page clear of the home indicator.
  const { bottom } = useSafeAreaInsets()
  return (
    <ThemedView style={[styles.page, !Globals.Features('bottomMenu') && { paddingBottom: bottom }]}>
      {Globals.Features('account.layout.v2') && <SubPageHeader title={Globals.translate(title)} />}
      {kind === 'bare' ? (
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
