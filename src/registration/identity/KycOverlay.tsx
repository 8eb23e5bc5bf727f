import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { presenter } from '@/ui/binding/presenter'
import { Button } from '@/ui/controls/Button'
import type { StatusBlockProps } from '@/ui/feedback/StatusBlock'
import { ModalBase } from '@/ui/overlays/ModalBase'
import { idCheckStore } from './idCheckStore'
import { KycOverlayModel, type KycStep } from './KycOverlayModel'
import { Outcome, outcomeButton, Wait } from './Outcome'

const { translate } = Globals

type Action = readonly [label: string, method: 'loadGbgWebSdk' | 'openChat' | 'id3GlobalCheck']

const chat: Action = ['forms.start_chat', 'openChat']
const tryAgain: Action = ['forms.try_again', 'id3GlobalCheck']

const views: Record<Exclude<KycStep, 'LOADING'>, { title: string; icon: StatusBlockProps['icon']; action?: Action }> = {
  CONTINUE_EXTERNALLY_QUESTION: {
    title: 'kyc.continue_externally_question',
    icon: 'id-card',
    action: ['forms.continue', 'loadGbgWebSdk'],
  },
  CONTINUE_EXTERNALLY: { title: 'kyc.continue_in_browser', icon: 'external', action: tryAgain },
  PENDING: { title: 'register.kycResposneTextPending', icon: 'hourglass' },
  MANUAL_REVIEW: { title: 'kyc.under_manual_review', icon: 'search', action: chat },
  VERIFIED: { title: 'kyc.verification.success', icon: 'check-circle' },
  TRY_AGAIN_VERIFICATION: { title: 'kyc.try_verification_again', icon: 'retry', action: tryAgain },
  CONTACT_CUSTOMER_SERVICE: { title: 'kyc.contact_customer_service', icon: 'support', action: chat },
  KYC_CHECK_FAILED: { title: 'KYC_CHECK_FAILED', icon: 'warning', action: chat },
}

const KycSteps = presenter(KycOverlayModel, function KycSteps({ pm }) {
  if (pm.step === 'LOADING')
    return <Wait title={translate('kyc.verification_status')} lines={[translate('kyc.verification.in_progress')]} />
  const { title, icon, action } = views[pm.step]
  return (
    <Outcome icon={icon} title={translate(title)}>
      <Button
        kind={action ? 'second' : 'main'}
        label={translate(action ? 'forms.cancel' : 'forms.close')}
        onPress={idCheckStore.onCloseKycOverlay}
        style={outcomeButton}
      />
      {action && <Button label={translate(action[0])} onPress={() => void pm[action[1]]()} style={outcomeButton} />}
    </Outcome>
  )
})

export const KycOverlay = observer(() => (
  <ModalBase
    isOpen={idCheckStore.isShowKycOverlay}
    title={translate('register.kycTitle')}
    onClose={idCheckStore.onCloseKycOverlay}
  >
    <KycSteps />
  </ModalBase>
))
