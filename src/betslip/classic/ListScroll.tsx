import type { ReactNode } from 'react'
import { Globals } from '@/base/Globals'
import { device } from '@/platform/device'
import { ThemedKeyboardAwareScrollView, ThemedScrollView } from '@/ui/theme/themed'
import { classicStyles } from './classicStyles'

/** The scrolling part of a bet-type tab. In layout v2 on iOS the whole modal already moves above the keyboard. */
export function ListScroll({ children }: { children: ReactNode }) {
  const Scroll = device.isIos && Globals.Features('betslip.v2') ? ThemedScrollView : ThemedKeyboardAwareScrollView
  return (
    <Scroll keyboardShouldPersistTaps="handled" style={classicStyles.scroll}>
      {children}
    </Scroll>
  )
}
