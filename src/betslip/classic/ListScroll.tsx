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
  // In a low window the presets shrink first, then this list, and never the stake field.
  scroll: { flexGrow: 1, flexShrink: 1, flexBasis: 80, backgroundColor: '@betslipModalScrollViewBackground' },
})
