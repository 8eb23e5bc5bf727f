import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { CmsRoutePage } from '@/cms/pages/CmsRoutePage'
import { loginStore } from '@/session/login/loginStore'
import { presenter } from '@/ui/binding/presenter'
import { Button } from '@/ui/controls/Button'
import { ModalLayer } from '@/ui/overlays/ModalLayer'
import { useModalInsets } from '@/ui/overlays/useModalInsets'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedScrollView, ThemedText, ThemedView } from '@/ui/theme/themed'
import { ResponsibleGamingVideoModalPM } from './ResponsibleGamingVideoModalPM'

const stayOpen = () => {}

/** The video that some accounts must watch before they play on. The back key does not close it. */
export const ResponsibleGamingVideoModal = observer(function ResponsibleGamingVideoModal() {
  return (
    <ModalLayer
      visible={loginStore.videoModalVisible}
      animationType="slide"
      backdrop="black"
      accessibilityLabel={Globals.translate('footer.responsible_gaming')}
      onRequestClose={stayOpen}
    >
      <VideoPanel />
    </ModalLayer>
  )
})

const VideoPanel = presenter(ResponsibleGamingVideoModalPM, function VideoPanel({ pm }) {
  const { top, bottom } = useModalInsets()
  const { videoWatched } = loginStore
  return (
    <ThemedView style={[styles.panel, { paddingTop: top, paddingBottom: bottom }]}>
      <ThemedText accessibilityRole="header" style={styles.title}>
        {Globals.translate('footer.responsible_gaming')}
      </ThemedText>
      <ThemedScrollView contentContainerStyle={centred}>
        <CmsRoutePage route="/rgvideo" scrollable={false} footer={false} />
      </ThemedScrollView>
      <ThemedView style={styles.buttons}>
        <Button
          label={videoWatched ? 'Ok' : 'Please watch the video'}
          disabled={!videoWatched}
          onPress={pm.onClose}
          style={videoWatched ? styles.accept : styles.wait}
        />
        {pm.canPostpone && <Button label="Watch it later" kind="second" onPress={pm.onPostpone} />}
      </ThemedView>
    </ThemedView>
  )
})

const centred = { flexGrow: 1, justifyContent: 'center' } as const

const styles = createStyle({
  panel: { flex: 1, backgroundColor: '@black' },
  title: { margin: 16, fontSize: 20, lineHeight: 26, fontWeight: '700', textAlign: 'center' },
  buttons: { margin: 16, gap: 8 },
  wait: { backgroundColor: '@tAndCAcceptModalButtonBackground' },
  accept: { backgroundColor: '@tAndCAcceptModalAcceptButtonBackground' },
})
