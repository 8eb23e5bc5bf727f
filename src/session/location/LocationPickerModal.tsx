/*
 * Presents the brand's states as radio buttons in a modal and passes the tapped one to
 * userLocationStore. Visibility, the current state and both actions come from that store, so the
 * component keeps no state of its own and redraws as an observer. A tap runs setModalLocation,
 * which records the code and hides the picker before it hands the code to jurisdictionStore.
 */
import { observer } from 'mobx-react-lite'
import { ScrollView } from 'react-native'
import { Globals } from '@/base/Globals'
import { domainStore } from '@/config/domainStore'
import { CloseButton } from '@/ui/controls/IconButton'
import { addBasedOnDevice } from '@/ui/layout/addBasedOnDevice'
import { SectionTitle } from '@/ui/layout/SectionTitle'
import { ModalLayer } from '@/ui/overlays/ModalLayer'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'
import { userLocationStore } from './userLocationStore'

/** The customer picks their state, and the app restarts in that jurisdiction. */
export const LocationPickerModal = observer(function LocationPickerModal() {
  // The values have to be read during rendering, or the observer would not track them. The two
  // actions can be taken off the store because it is set up with autoBind; otherwise they would
  // lose their this.
  const { location, showLocationPicker, closeLocationModal, setModalLocation } = userLocationStore
  const title = Globals.translate('state_select.title')
  return (
    <ModalLayer
      visible={showLocationPicker}
      animationType="slide"
      accessibilityLabel={title}
      onRequestClose={closeLocationModal}
    >
      <ThemedView style={styles.page}>
        <ThemedView style={styles.top}>
          {location !== '' && (
            <CloseButton
              icon="circle-with-cross"
              color="@locationPickerModalCloseButtonIcon"
              onPress={closeLocationModal}
            />
          )}
        </ThemedView>
        <ScrollView>
          <ThemedImage accessible={false} source="@logo" style={styles.logo} />
          <SectionTitle kind="modal" style={styles.title}>
            {title}
          </SectionTitle>
          <ThemedView role="group" style={styles.states}>
            {domainStore.locations.map(({ code, name }) => {
              // Codes are compared, not names: with location 'NJ' the entry whose code is 'NJ' is
              // checked and highlighted, and the others stay plain.
              const isChosen = code === location
              // The code is also the React key, so it must be unique in the list. In both style
              // arrays the chosen style comes last, because later entries override earlier ones.
              return (
                <ThemedButton
                  key={code}
                  accessibilityRole="radio"
                  accessibilityLabel={name}
                  aria-checked={isChosen}
                  onPress={() => void setModalLocation(code)}
                  style={[styles.state, isChosen && styles.chosenState]}
                >
                  <ThemedText style={[styles.name, isChosen && styles.chosenName]}>{name}</ThemedText>
                </ThemedButton>
              )
            })}
          </ThemedView>
        </ScrollView>
      </ThemedView>
    </ModalLayer>
  )
})

/**
 * top keeps its height when the close button is absent, so the logo doesn't move once a state is
 * known. chosenState and chosenName hold only colours and rely on state and name for the rest.
 */
const styles = createStyle({
  page: { flex: 1, paddingHorizontal: 16, backgroundColor: '@locationPickerModalContainerBackground' },
  top: { height: 44, marginTop: addBasedOnDevice(10, 25, 40), alignItems: 'flex-end' },
  logo: {
    alignSelf: 'center',
    width: '@loginLogoWidth',
    height: '@loginLogoHeight',
    marginVertical: 24,
    resizeMode: 'contain',
  },
  title: { marginBottom: 24, color: '@locationPickerModalTitleText' },
  states: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 10, paddingBottom: 24 },
  state: {
    minWidth: 75,
    minHeight: 48,
    paddingHorizontal: 16,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 6,
    borderWidth: 1,
    borderColor: '@locationPickerModalButtonBorder',
    backgroundColor: '@locationPickerModalButtonBackground',
  },
  chosenState: { backgroundColor: '@locationPickerModalSelectedButtonBackground' },
  name: { fontSize: 16, lineHeight: 22, fontWeight: '600', color: '@locationPickerModalButtonText' },
  chosenName: { color: '@locationPickerModalSelectedButtonText' },
})
