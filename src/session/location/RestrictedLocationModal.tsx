import { observer } from 'mobx-react-lite'
import { ActivityIndicator, type ColorValue } from 'react-native'
import { Globals } from '@/base/Globals'
import { ModalLayer } from '@/ui/overlays/ModalLayer'
import { createStyle, resolveValue } from '@/ui/theme/resolveStyle'
import { ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'
import { deviceLocationStore } from './deviceLocationStore'

const stay = () => {}

/** Shows the status of the device's country check. */
export const RestrictedLocationModal = observer(function RestrictedLocationModal() {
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
        <ThemedImage accessible={false} source="@logo_vertical" style={styles.logo} />
        <ThemedText accessibilityRole="header" style={styles.heading}>
          {heading}
        </ThemedText>
        {checkingLocation ? (
          <ActivityIndicator
            aria-hidden
            size="large"
            color={resolveValue('@restrictedLocationModalSpinner') as ColorValue}
          />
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
  logo: {
    width: '@loadingLogoWidth',
    height: '@loadingLogoHeight',
    marginBottom: '@loadingLogoMarginBottom',
    resizeMode: 'contain',
  },
  heading: { fontSize: 20, lineHeight: 26, fontWeight: '700', textAlign: 'center', color: '@white' },
  text: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: '@light2' },
})
