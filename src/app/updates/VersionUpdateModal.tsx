/*
 * Covers the screen with a request to update the app for as long as appUpdateStore wants it
 * visible. The one action opens the store through appUpdateStore; this component never hides
 * itself, so only a change in that store can take the page away.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { Button } from '@/ui/controls/Button'
import { ModalLayer } from '@/ui/overlays/ModalLayer'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'
import { appUpdateStore } from './appUpdateStore'

/**
 * Answers Android's back button with nothing. Without a handler that ignores it, the request to
 * close would have to be dealt with elsewhere.
 */
const stay = () => {}

/** The server supports only newer app versions, so this modal can't be dismissed. */
export const VersionUpdateModal = observer(function VersionUpdateModal() {
  // Translated during the render, not in a module constant, which would be fixed at load, perhaps
  // before the texts are there. The same text serves as heading and as the modal's accessible
  // name, so the two can't differ.
  const title = Globals.translate('version_update.modal_header')
  return (
    <ModalLayer
      visible={appUpdateStore.updateModalVisible}
      animationType="slide"
      accessibilityLabel={title}
      onRequestClose={stay}
    >
      <ThemedView style={styles.page}>
        <ThemedImage accessible={false} source="@logo_vertical" style={styles.logo} />
        <ThemedView style={styles.box}>
          <ThemedText accessibilityRole="header" style={styles.title}>
            {title}
          </ThemedText>
          <ThemedText style={styles.note}>{Globals.translate('version_update.note')}</ThemedText>
          <ThemedText style={styles.description}>{Globals.translate('version_update.description')}</ThemedText>
          <Button
            label={Globals.translate('version_update.btn_text')}
            onPress={appUpdateStore.openStore}
            style={styles.button}
          />
        </ThemedView>
      </ThemedView>
    </ModalLayer>
  )
})

/**
 * The logo's box is sized by the theme and the picture is fitted into it whole, without cropping.
 * The line under the title is its bottom border, kept 12 away from the text by the padding.
 */
const styles = createStyle({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 32 },
  logo: {
    width: '@loadingLogoWidth',
    height: '@loadingLogoHeight',
    resizeMode: 'contain',
  },
  box: { width: '90%', padding: 16, gap: 12, borderRadius: 6, backgroundColor: '@dark1' },
  title: {
    paddingBottom: 12,
    borderBottomWidth: 1,
    borderBottomColor: '@dark4',
    fontSize: 18,
    lineHeight: 24,
    fontWeight: '700',
    textAlign: 'center',
    color: '@white',
  },
  note: { fontSize: 16, lineHeight: 22, textAlign: 'center', color: '@white' },
  description: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: '@light2' },
  button: { marginTop: 4 },
})
