import { observer } from 'mobx-react-lite'
import { Fragment } from 'react'
import { Globals } from '@/base/Globals'
import { betslipStore } from '@/betslip/betslipStore'
import { presenter } from '@/ui/binding/presenter'
import { AboveKeyboard } from '@/ui/overlays/AboveKeyboard'
import { ModalLayer } from '@/ui/overlays/ModalLayer'
import { useCloseOnLink } from '@/ui/overlays/useCloseOnLink'
import { useModalInsets } from '@/ui/overlays/useModalInsets'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import { BetslipContent } from './BetslipContent'
import { BetslipHeader } from './BetslipHeader'
import { BetslipModalPM } from './BetslipModalPM'
import { BetslipSubTabs, BetslipTabs } from './BetslipTabs'
import { BetConfirmation, BetslipFooter } from './classicParts'
import { modalTitle } from './modalTitle'

/** The classic betslip with the lists of placed bets. Under `betslip.new` it shows only those lists. */
export const BetslipModal = presenter(BetslipModalPM, function BetslipModal({ pm }) {
  const { top } = useModalInsets()
  // Also behind the wheel, and over a confirmation, where the back key would only return to the slip.
  useCloseOnLink(betslipStore.showModal, () => betslipStore.toggleBetslipModal(false))
  return (
    <ModalLayer
      visible={pm.showModal}
      animationType="slide"
      accessibilityLabel={modalTitle()}
      onRequestClose={pm.onRequestClose}
    >
      <ThemedView style={[styles.modal, { paddingTop: top }]}>
        {pm.isShowBetslipConfirmation ? <BetConfirmation /> : <Body pm={pm} />}
      </ThemedView>
    </ModalLayer>
  )
})

const Body = observer(function Body({ pm }: { pm: BetslipModalPM }) {
  // Layout v2 fixes its stake field at the bottom, and Android doesn't resize an edge-to-edge window either.
  const Frame = Globals.Features('betslip.v2') ? AboveKeyboard : Fragment
  return (
    <Frame>
      {pm.showHeader && <BetslipHeader />}
      {pm.showTabs && <BetslipTabs />}
      {pm.showSubTabs && <BetslipSubTabs />}
      <BetslipContent />
      {pm.showFooter && <BetslipFooter />}
    </Frame>
  )
})

const styles = createStyle({ modal: { flex: 1, backgroundColor: '@betslipModalBackground' } })
