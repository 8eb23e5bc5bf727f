import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { presenter } from '@/ui/binding/presenter'
import { ModalLayer } from '@/ui/overlays/ModalLayer'
import { useModalInsets } from '@/ui/overlays/useModalInsets'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedView } from '@/ui/theme/themed'
import { WebView } from '@/ui/webView/WebView'
import type { PageHost } from './PageHost'
import { PaymentWebViewPM } from './PaymentWebViewPM'

/** The full-screen modal in which every gateway's page runs. */
export const PaymentWebViewModal = observer(function PaymentWebViewModal({ host }: { host: PageHost }) {
  const { page } = host
  return (
    <ModalLayer
      visible={page !== undefined}
      animationType="slide"
      backdrop="black"
      accessibilityLabel={Globals.translate('payments.secure_page')}
      onRequestClose={() => void page?.conclude()}
    >
      {page && <PaymentPage page={page} />}
    </ModalLayer>
  )
})

const PaymentPage = presenter(PaymentWebViewPM, function PaymentPage({ pm }) {
  const { top, bottom } = useModalInsets()
  return (
    <ThemedView style={[styles.wrapper, { paddingTop: top, paddingBottom: bottom }]}>
      {pm.hasCloseButton && (
        <ThemedButton accessibilityLabel={Globals.translate('forms.close')} style={styles.close} onPress={pm.onClose}>
          <ThemedEntypoIcon name="close" size={18} style={styles.closeIcon} />
        </ThemedButton>
      )}
      <WebView
        source={pm.source}
        title={Globals.translate('payments.secure_page')}
        phoneOptions={pm.phoneOptions}
        onMessage={(text) => void pm.onMessage(text)}
        onNavigate={pm.onNavigation}
        onError={pm.onError}
      />
    </ThemedView>
  )
})

const styles = createStyle({
  wrapper: { width: '100%', height: '100%', backgroundColor: '@gamesModalBackground' },
  close: { width: 44, height: 44, alignSelf: 'flex-end', alignItems: 'center', justifyContent: 'center' },
  closeIcon: { color: '@white' },
})
