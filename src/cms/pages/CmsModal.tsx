import { reaction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { appStore } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { TitleMode } from '@/cms/widgets/text/TitleMode'
import { ModalLayer } from '@/ui/overlays/ModalLayer'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedView } from '@/ui/theme/themed'
import { cmsModalStore } from './cmsModalStore'
import { CmsRoutePage } from './CmsRoutePage'

/** A CMS page in a modal. */
export const CmsModal = observer(function CmsModal() {
  const { showCMSModal, cmsRoute, toggleCMSModal } = cmsModalStore
  const close = () => toggleCMSModal()
  // A widget's link opens its page beneath the modal.
  useEffect(() => {
    if (!showCMSModal) return
    return reaction(
      () => appStore.navigationCounter,
      () => toggleCMSModal(),
    )
  }, [showCMSModal, toggleCMSModal])
  return (
    <ModalLayer visible={showCMSModal} animationType="slide" backdrop="black" onRequestClose={close}>
      <ThemedView style={styles.page}>
        <ThemedButton accessibilityLabel={Globals.translate('forms.close')} style={styles.close} onPress={close}>
          <ThemedEntypoIcon name="circle-with-cross" size={22} style={styles.icon} />
        </ThemedButton>
        <TitleMode value="withoutBack">
          <CmsRoutePage route={cmsRoute} footer={false} />
        </TitleMode>
      </ThemedView>
    </ModalLayer>
  )
})

const styles = createStyle({
  page: { flex: 1, backgroundColor: '@cmsModalBackground' },
  close: {
    alignSelf: 'flex-end',
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    outlineOffset: -4,
  },
  icon: { color: '@cmsModalCloseIcon' },
})
