/*
 * Shows the page that paymentPageStore holds over the whole screen, and nothing while the store is
 * empty. The outer component watches the store and hands the page to an inner one, which draws it
 * from a PaymentWebViewPM. What the web view reports goes to that model, while the modal's own
 * close request goes straight to the page's conclude().
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { presenter } from '@/ui/binding/presenter'
import { CloseButton } from '@/ui/controls/IconButton'
import { ModalLayer } from '@/ui/overlays/ModalLayer'
import { useModalInsets } from '@/ui/overlays/useModalInsets'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { WebView } from '@/ui/webView/WebView'
import { paymentPageStore } from './paymentPageStore'
import { PaymentWebViewPM } from './PaymentWebViewPM'

/** The full-screen modal in which every gateway's page runs. */
export const PaymentWebViewModal = observer(function PaymentWebViewModal() {
  // A close request doesn't hide the modal itself: conclude() has the host clear the store, and
  // the lookup of the payment goes on after that.
  const { page } = paymentPageStore
  return (
    <ModalLayer
      visible={page !== undefined}
      animationType="slide"
      backdrop="black"
      accessibilityLabel={Globals.translate('payments.secure_page')}
      outlastsLinks
      onRequestClose={() => void page?.conclude()}
    >
      {page && <PaymentPage page={page} />}
    </ModalLayer>
  )
})

/**
 * The close button and the modal's close request can both fire, as conclude() ignores a second
 * call.
 */
const PaymentPage = presenter(PaymentWebViewPM, function PaymentPage({ pm }) {
  // The insets pad the wrapper, so that its background still fills the modal.
  const { top, bottom } = useModalInsets()
  return (
    <ThemedView style={[styles.wrapper, { paddingTop: top, paddingBottom: bottom }]}>
      {pm.hasCloseButton && (
        <ThemedView style={styles.header}>
          <ThemedEntypoIcon name="lock" size={14} style={styles.icon} />
          <ThemedText accessibilityRole="header" style={styles.title}>
            {Globals.translate('payments.secure_page')}
          </ThemedText>
          <CloseButton color="@gamesModalIcon" onPress={pm.onClose} />
        </ThemedView>
      )}
      <WebView
        source={pm.source}
        title={Globals.translate('payments.secure_page')}
        phoneOptions={pm.phoneOptions}
        isCheckout
        onMessage={(text) => void pm.onMessage(text)}
        onNavigate={pm.onNavigation}
        onError={pm.onError}
      />
    </ThemedView>
  )
})

/**
 * The title's `flex: 1` takes the spare width and so pushes the close button to the far edge.
 */
const styles = createStyle({
  wrapper: { width: '100%', height: '100%', backgroundColor: '@gamesModalBackground' },
  header: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingLeft: 16 },
  title: { flex: 1, fontSize: 14, fontWeight: '600', color: '@gamesModalHeaderText' },
  icon: { color: '@gamesModalIcon' },
})
