import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { Globals } from '@/base/Globals'
import { requestCameraPermission } from '@/platform/cameraPermission'
import { Outcome, outcomeButton, Wait } from '@/registration/identity/Outcome'
import { registrationStore } from '@/registration/store/registrationStore'
import { registrationProgress } from '@/session/account/registrationProgress'
import { Button } from '@/ui/controls/Button'
import { ModalBase } from '@/ui/overlays/ModalBase'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { WebView } from '@/ui/webView/WebView'
import { registrationStatusStore } from './registrationStatusStore'

const { translate } = Globals

const close = () => registrationStore.set({ showStatusView: false })

export const RegistrationStatusModal = observer(() => (
  <ModalBase
    registerStatus
    isOpen={registrationStore.showStatusView}
    title={translate('header.registerStatusTitle')}
    onClose={close}
  >
    <RegistrationStatusView />
  </ModalBase>
))

const RegistrationStatusView = observer(function RegistrationStatusView() {
  const { view } = registrationStatusStore
  if (view === 'page') return <IdentityVerificationPage url={registrationProgress.documentVerifyUrl} />
  if (view === 'wait')
    return <Wait title="Just a moment" lines={['We’re verifying your identity', 'It may take up to 90 seconds']} />
  return <VerificationResult {...results[view]} />
})

function IdentityVerificationPage({ url }: { url: string }) {
  useEffect(() => void requestCameraPermission(), [])
  return (
    <WebView
      source={{ url }}
      title={translate('register.kycTitle')}
      allowsCamera
      onNavigate={registrationStatusStore.onNavigation}
    />
  )
}

const toAccount = { button: 'register.kycResposneButtonPending', route: 'ACCOUNT_OVERVIEW' } as const

/** `texts` is the suffix of the view's translation keys. */
const results = {
  success: {
    texts: 'Success',
    icon: 'check-circle',
    color: '@won',
    button: 'register.kycResposneButtonSuccess',
    route: 'DEPOSIT_VIEW',
  },
  pending: { texts: 'Pending', icon: 'hourglass', color: '#4f4f4f', ...toAccount },
  failed: { texts: 'Failed', icon: 'warning', color: '@lost', ...toAccount },
} as const

function VerificationResult({ texts, icon, color, button, route }: (typeof results)[keyof typeof results]) {
  const goOn = () => {
    close()
    Globals.navigate(route)
  }
  return (
    <Outcome
      above={
        <ThemedView style={styles.statusRow}>
          <ThemedText>{translate('register.kycTitle')}</ThemedText>
          <ThemedText style={[styles.status, { backgroundColor: color }]}>
            {translate(`register.kycTitle${texts}`)}
          </ThemedText>
        </ThemedView>
      }
      icon={icon}
      title={translate(`register.kycResposneText${texts}`)}
      text={`${translate(`register.kycResposneText2${texts}`)} ${translate(`register.kycResposneText3${texts}`)}`}
    >
      <Button label={translate(button)} onPress={goOn} style={outcomeButton} />
    </Outcome>
  )
}

const styles = createStyle({
  statusRow: {
    padding: 12,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    borderRadius: 6,
    backgroundColor: '@dark1',
  },
  status: {
    paddingHorizontal: 8,
    paddingVertical: 2,
    borderRadius: 2,
    overflow: 'hidden',
    fontSize: 12,
    lineHeight: 16,
    fontWeight: '700',
  },
})
