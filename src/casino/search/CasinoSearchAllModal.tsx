import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { casinoStore } from '@/casino/casinoStore'
import { loginStore } from '@/session/login/loginStore'
import { addBasedOnDevice } from '@/ui/layout/addBasedOnDevice'
import { AboveKeyboard } from '@/ui/overlays/AboveKeyboard'
import { ModalBase } from '@/ui/overlays/ModalBase'
import { useCloseOnLink } from '@/ui/overlays/useCloseOnLink'
import { createStyle } from '@/ui/theme/resolveStyle'
import { Variables } from '@/ui/theme/Variables'
import { CasinoSearchAllResults } from './CasinoSearchAllResults'

/** The search over all games. It steps aside for a game or the login, and comes back after them. */
export const CasinoSearchAllModal = observer(function CasinoSearchAllModal() {
  const isOpen = casinoStore.showSearchAllModal && !casinoStore.isInGame && !loginStore.showLoginModal
  // Also while it has stepped aside, or it would come back over the link's page.
  useCloseOnLink(casinoStore.showSearchAllModal, casinoStore.closeSearchAllModal)
  const { isTransparent, heading } = Variables.ModalBase.searchCasino
  return (
    <ModalBase
      isOpen={isOpen}
      onClose={casinoStore.closeSearchAllModal}
      title={Globals.translate('casino.searchHeader')}
      titleAlign={heading.textAlign}
      transparent={isTransparent}
      additionalModalContainerStyle={styles.sheet}
      additionalHeaderStyle={{ container: styles.header, text: styles.title }}
      additionalCloseStyle={{ container: styles.close, button: styles.closeIcon }}
    >
      <AboveKeyboard>{isOpen && <CasinoSearchAllResults />}</AboveKeyboard>
    </ModalBase>
  )
})

const styles = createStyle({
  sheet: {
    flex: 1,
    height: 'auto',
    marginTop: addBasedOnDevice(42, 64, 103),
    borderTopLeftRadius: 12,
    borderTopRightRadius: 12,
    overflow: 'hidden',
    backgroundColor: '@searchCasinoBackground',
  },
  header: { height: 48, paddingTop: 12, backgroundColor: '@searchCasinoInputBackground' },
  title: { paddingLeft: 36, fontSize: 20, lineHeight: 24, color: '@searchCasinoText' },
  close: { top: 12 },
  closeIcon: { color: '@searchCasinoText' },
})
