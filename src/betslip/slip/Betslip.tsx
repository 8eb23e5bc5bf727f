import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { betslipStore } from '@/betslip/betslipStore'
import { core } from '@/core'
import { inactivityStore } from '@/session/compliance/inactivityStore'
import { ThemedView } from '@/ui/theme/themed'
import { ClosedBetslipTab } from './ClosedBetslipTab'
import { OpenBetslip } from './lateParts'
import { SlidePanel } from './SlidePanel'
import { OwnKeypad } from './stake/customKeypadStore'

interface BetslipProps {
  /** The slip opens over the app from a bottom tab. Otherwise it is always open, inline. */
  isMobile?: boolean
  /** Amounts are typed on the slip's own keypad. */
  customKeypad?: boolean
}

const leastEdge = 5

export const Betslip = observer(function Betslip({ isMobile = false, customKeypad = false }: BetslipProps) {
  useEffect(betslipStore.dropEachWay, [])
  const paddingTop = Math.max(useSafeAreaInsets().top, leastEdge)
  const slip = (
    <OwnKeypad value={customKeypad}>
      <OpenBetslip canClose={isMobile} />
    </OwnKeypad>
  )
  if (!isMobile) return slip
  return (
    <>
      <ClosedBetslipTab />
      {core.betslip.isOpen && (
        <SlidePanel onClose={core.betslip.onToggleBetslip}>
          {/* On the web this is a modal, whose input never reaches the app's root view. */}
          <ThemedView {...inactivityStore.handlers} style={{ flex: 1, paddingTop }}>
            {slip}
          </ThemedView>
        </SlidePanel>
      )}
    </>
  )
})
