import { Globals } from '@/base/Globals'
import { presenter } from '@/ui/binding/presenter'
import { useStepFocus } from '@/ui/binding/useStepFocus'
import { CloseButton } from '@/ui/controls/IconButton'
import { addBasedOnDevice } from '@/ui/layout/addBasedOnDevice'
import { KeyboardAwareScrollView } from '@/ui/layout/KeyboardAwareScrollView'
import { lazyView } from '@/ui/lazy/lazyView'
import { ModalLayer } from '@/ui/overlays/ModalLayer'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'
import { gradient } from '@/ui/theme/gradient'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'
import { LocationButton, LoginLayoutV1 } from './LoginLayoutV1'
import { LoginLayoutV2 } from './LoginLayoutV2'
import { LoginModalModel } from './LoginModalModel'
import { loginStore } from './loginStore'
import { EnableTwoFactor, TwoFactorStep } from './TwoFactorStep'
import { AuthenticationSteps } from './TwoFactorSteps'

const LoginVideo = lazyView(async () => (await import('./LoginVideo')).LoginVideo, {
  kind: 'decoration',
  loading: null,
})

/** The login modal, available anywhere in the app. */
export const LoginModal = presenter(LoginModalModel, function LoginModal({ pm }) {
  const isV2 = Boolean(Globals.Features('login.v2'))
  const Layout = isV2 ? LoginLayoutV2 : LoginLayoutV1
  const video = isV2 ? undefined : Globals.Features('videos.login')
  const step = loginStore.twoFactor.twoFaStep
  const form = useStepFocus(step)
  return (
    <ModalLayer
      visible={pm.isModalVisible}
      animationType="slide"
      accessibilityLabel="Log In"
      onRequestClose={pm.closeModal}
    >
      <ThemedView style={[styles.page, glow()]}>
        {video ? <LoginVideo source={video} /> : null}
        <ThemedView style={styles.top}>
          <CloseButton icon="circle-with-cross" color="@loginModalCloseButtonIcon" onPress={pm.closeModal} />
        </ThemedView>
        <KeyboardAwareScrollView contentContainerStyle={content}>
          {Boolean(Globals.Features('login.layoutV2')) && (
            <ThemedText accessibilityRole="header" aria-level={1} style={styles.title}>
              Log In
            </ThemedText>
          )}
          <ThemedView style={styles.brand}>
            <ThemedImage accessible={false} source="@logo" style={styles.logo} />
            <ThemedImage accessible={false} source="@wordmark" style={styles.wordmark} />
          </ThemedView>
          <ThemedView ref={form} style={styles.inner}>
            {step === AuthenticationSteps.LOGIN && <Layout pm={pm} />}
            {step === AuthenticationSteps.REQUEST_OTP && (
              <TwoFactorStep pm={pm} calls={!isV2 || Globals.Features('login.twoFaCallOtp') === true} />
            )}
            {step === AuthenticationSteps.ENABLE_TWO_FA && <EnableTwoFactor />}
            {step !== AuthenticationSteps.LOGIN && !isV2 && <LocationButton pm={pm} />}
          </ThemedView>
        </KeyboardAwareScrollView>
      </ThemedView>
    </ModalLayer>
  )
})

const content = { flexGrow: 1, paddingHorizontal: 24, paddingBottom: 24 }

function glow() {
  const { glow: centre, loginModalContainerBackground: edge } = desiredSkinTheme
  return gradient(`radial-gradient(circle at 50% 20%, ${centre} 0%, ${edge} 60%)`)
}

const styles = createStyle({
  page: {
    flex: 1,
    flexDirection: '@loginModalContainerFlexDirection',
    alignItems: '@loginModalModalContainerAlignItems',
    paddingTop: '@loginModalContainerPaddingTop',
    backgroundColor: '@loginModalContainerBackground',
  },
  top: { height: 44, marginTop: addBasedOnDevice(10, 25, 40), paddingRight: 8, alignItems: 'flex-end' },
  title: { fontSize: 20, lineHeight: 26, fontWeight: '700', textAlign: 'center', color: '@loginModalHeaderText' },
  brand: {
    alignSelf: 'center',
    alignItems: 'center',
    width: '@loginLogoWidth',
    height: '@loginLogoHeight',
    marginTop: 24,
    marginBottom: 12,
    gap: 20,
  },
  logo: { flex: 1, aspectRatio: 0.86, resizeMode: 'contain' },
  wordmark: { width: 137, height: 15, resizeMode: 'contain' },
  inner: {
    marginTop: '@loginModalInnerMarginTop',
    paddingTop: '@loginModalInnerPaddingTop',
    backgroundColor: '@loginModalInnerBackground',
  },
})
