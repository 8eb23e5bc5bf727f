/*
 * Renders what deviceLocationStore knows: a check in progress, an error, or a country that is not
 * allowed. The component only reads; handleUserLocation in the store sets the values and the
 * observer redraws. The store holds isLocationModalVisible at false, so the modal stays hidden
 * however a check ends.
 */
import { observer } from 'mobx-react-lite'
import { ActivityIndicator } from 'react-native'
import { Globals } from '@/base/Globals'
import { LoadingLogo } from '@/ui/layout/LoadingLogo'
import { SectionTitle } from '@/ui/layout/SectionTitle'
import { ModalLayer } from '@/ui/overlays/ModalLayer'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { deviceLocationStore } from './deviceLocationStore'

/**
 * Makes a request to close, such as Android's back button, do nothing.
 */
const stay = () => {}

/** Shows the status of the device's country check. */
export const RestrictedLocationModal = observer(function RestrictedLocationModal() {
  // A running check takes precedence over an error, and an error over the restricted text. The
  // fallback uses || because error is an empty string when nothing failed. With 'No signal' that
  // message is the heading and the second text is left out.
  const { isLocationModalVisible, checkingLocation, error } = deviceLocationStore
  const heading = checkingLocation
    ? Globals.translate('location.checking')
    : error || Globals.translate('location.restricted')
  return (
    <ModalLayer
      visible={isLocationModalVisible}
      animationType="slide"
      accessibilityLabel={heading}
      onRequestClose={stay}
    >
      <ThemedView style={styles.page}>
        <LoadingLogo accessible={false} source="@logo_vertical" />
        <SectionTitle kind="modal">{heading}</SectionTitle>
        {checkingLocation ? (
          <ActivityIndicator aria-hidden size="large" color={desiredSkinTheme.restrictedLocationModalSpinner} />
        ) : (
          !error && <ThemedText style={styles.text}>{Globals.translate('location.notAvailable')}</ThemedText>
        )}
      </ThemedView>
    </ModalLayer>
  )
})

const styles = createStyle({
  page: {
    flex: 1,
    alignItems: 'center',
    paddingHorizontal: 24,
    paddingTop: '30%',
    gap: 16,
    backgroundColor: '@restrictedLocationModalBackground',
  },
  text: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: '@light2' },
})
