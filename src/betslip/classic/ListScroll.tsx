import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { Globals } from '@/base/Globals'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedKeyboardAwareScrollView, ThemedScrollView } from '@/ui/theme/themed'

/** The scrolling part of a bet-type tab. In layout v2 the whole modal already moves above the keyboard. */
export const ListScroll = observer(function ListScroll({ children }: { children: ReactNode }) {
  const Scroll = Globals.Features('betslip.v2') ? ThemedScrollView : ThemedKeyboardAwareScrollView
  return (
    <Scroll keyboardShouldPersistTaps="handled" style={styles.scroll}>
      {children}
    </Scroll>
  )
})

const styles = createStyle({
  // On a low screen the presets shrink before the last selection goes out of sight.
  scroll: { flex: 1, minHeight: 80, backgroundColor: '@betslipModalScrollViewBackground' },
})
