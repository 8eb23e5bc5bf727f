/*
 * Shows the page named by `cmsModalStore` in a layer that slides over the current one. The store
 * owns the open flag and the route; the component reads them and asks the store to close, whether
 * through the button, the layer's own request or a navigation beneath.
 */
import { reaction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { appStore } from '@/base/appStore'
import { TitleMode } from '@/cms/widgets/text/TitleMode'
import { CloseButton } from '@/ui/controls/IconButton'
import { ModalLayer } from '@/ui/overlays/ModalLayer'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import { cmsModalStore } from './cmsModalStore'
import { CmsRoutePage } from './CmsRoutePage'

/** A CMS page in a modal. */
export const CmsModal = observer(function CmsModal() {
  const { showCMSModal, cmsRoute, toggleCMSModal } = cmsModalStore
  // Drops the press event, which `toggleCMSModal` would otherwise receive as its route.
  const close = () => toggleCMSModal()
  // A widget's link opens its page beneath the modal.
  useEffect(() => {
    if (!showCMSModal) return
    // A reaction does not fire for the value it starts with, so opening the modal does not close
    // it at once. The returned disposer ends the listening when the modal closes or unmounts.
    return reaction(
      () => appStore.navigationCounter,
      () => toggleCMSModal(),
    )
  }, [showCMSModal, toggleCMSModal])
  return (
    <ModalLayer visible={showCMSModal} animationType="slide" backdrop="black" onRequestClose={close}>
      <ThemedView style={styles.page}>
        <CloseButton icon="circle-with-cross" color="@cmsModalCloseIcon" style={styles.close} onPress={close} />
        <TitleMode value="withoutBack">
          <CmsRoutePage route={cmsRoute} footer={false} />
        </TitleMode>
      </ThemedView>
    </ModalLayer>
  )
})

const styles = createStyle({
  page: { flex: 1, backgroundColor: '@cmsModalBackground' },
  close: { alignSelf: 'flex-end' },
})
