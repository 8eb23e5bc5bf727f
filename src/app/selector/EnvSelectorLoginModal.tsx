/*
 * Draws the testers' login form over the screen and leaves every decision to the presentation
 * model that `presenter` hands it as `pm`. Typing goes to the model and comes back through
 * `value`, so the fields show the model's texts and the view keeps no state. The model's
 * visibility follows a flag in `loginStore`; a successful login or a close clears that flag, and
 * the form goes away.
 */
import { presenter } from '@/ui/binding/presenter'
import { Button } from '@/ui/controls/Button'
import { TextField } from '@/ui/controls/fields/TextField'
import { CloseButton } from '@/ui/controls/IconButton'
import { addBasedOnDevice } from '@/ui/layout/addBasedOnDevice'
import { ModalLayer } from '@/ui/overlays/ModalLayer'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedImage, ThemedKeyboardAwareScrollView, ThemedView } from '@/ui/theme/themed'
import { EnvSelectorLoginPM } from './EnvSelectorLoginPM'

/**
 * Spacing adds up with the form's gap of 12: the logo stands 32 above the first field (20 + 12),
 * the button 20 below the last (8 + 12). The negative margin moves the close button 10 into the
 * page's padding of 24, leaving 14 to the edge.
 */
const styles = createStyle({
  page: { flex: 1, paddingHorizontal: 24, backgroundColor: '@black' },
  close: { alignSelf: 'flex-end', marginTop: addBasedOnDevice(10, 25, 40), marginRight: -10 },
  form: { paddingBottom: 24, gap: 12 },
  logo: {
    alignSelf: 'center',
    width: '@loginLogoWidth',
    height: '@loginLogoHeight',
    marginBottom: 20,
    resizeMode: 'contain',
  },
  button: { marginTop: 8 },
})

/** For testers who know the build's username and password. */
export const EnvSelectorLoginModal = presenter(EnvSelectorLoginPM, function EnvSelectorLoginModal({ pm }) {
  // The close button and the layer's own close request share `closeModal`, so both also end a
  // maintenance override. Submitting from the keyboard logs in from the password field alone.
  return (
    <ModalLayer
      visible={pm.isModalVisible}
      animationType="slide"
      accessibilityLabel="Environment selector"
      onRequestClose={pm.closeModal}
    >
      <ThemedView style={styles.page}>
        <CloseButton icon="circle-with-cross" onPress={pm.closeModal} style={styles.close} />
        <ThemedKeyboardAwareScrollView>
          <ThemedView style={styles.form}>
            <ThemedImage accessible={false} source="@logo_vertical" style={styles.logo} />
            <TextField
              placeholder="username"
              value={pm.username}
              onChangeText={pm.updateUserNameText}
              autoCorrect={false}
              autoCapitalize="none"
              returnKeyType="done"
            />
            <TextField
              placeholder="password"
              value={pm.password}
              onChangeText={pm.updatePassword}
              secureTextEntry
              autoCapitalize="none"
              returnKeyType="done"
              onSubmitEditing={pm.login}
            />
            <Button label="login" onPress={pm.login} style={styles.button} />
          </ThemedView>
        </ThemedKeyboardAwareScrollView>
      </ThemedView>
    </ModalLayer>
  )
})
