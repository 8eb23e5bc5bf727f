import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { CloseButton } from '@/ui/controls/IconButton'
import { addBasedOnDevice } from '@/ui/layout/addBasedOnDevice'
import { SectionTitle } from '@/ui/layout/SectionTitle'
import { ModalLayer } from '@/ui/overlays/ModalLayer'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedText, ThemedView } from '@/ui/theme/themed'
import { fitToPlayStore } from './fitToPlayStore'

/** The customer confirms being fit to play, or is logged out. Its colours are the same for every brand. */
export const FitToPlayModal = observer(function FitToPlayModal() {
  const { isModalVisible, close, onContinue } = fitToPlayStore
  const title = Globals.translate('login.fit_to_play_title')
  return (
    <ModalLayer
      visible={isModalVisible}
      animationType="slide"
      accessibilityLabel={title}
      outlastsLinks
      onRequestClose={close}
    >
      <ThemedView style={styles.page}>
        <CloseButton icon="circle-with-cross" color="@loginModalCloseButtonIcon" onPress={close} style={styles.close} />
        <SectionTitle kind="modal" style={styles.title}>
          {title}
        </SectionTitle>
        <ThemedText style={styles.text}>{Globals.translate('login.fit_to_play')}</ThemedText>
        <ThemedButton onPress={() => void onContinue()} style={[styles.button, styles.confirm]}>
          <ThemedText style={styles.label}>{Globals.translate('login.confirm_and_continue')}</ThemedText>
        </ThemedButton>
        <ThemedButton onPress={close} style={styles.button}>
          <ThemedText style={styles.label}>{Globals.translate('header.logout')}</ThemedText>
        </ThemedButton>
      </ThemedView>
    </ModalLayer>
  )
})

const green = '#23934A'

const styles = createStyle({
  page: { flex: 1, justifyContent: 'center', gap: 24, paddingHorizontal: 24, backgroundColor: '#4c4c4c' },
  close: { position: 'absolute', top: addBasedOnDevice(10, 25, 40), right: 8 },
  title: { color: 'white' },
  text: { fontSize: 16, lineHeight: 22, textAlign: 'center', color: 'white' },
  button: {
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: green,
    borderRadius: 24,
  },
  confirm: { backgroundColor: green },
  /** White on this green is legible only when large. */
  label: { fontSize: 19, fontWeight: '700', color: 'white' },
})
