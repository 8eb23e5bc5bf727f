import { appStore } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { goHome } from '@/payments/outcome/notices'
import { ResultView } from '@/payments/parts/ResultView'
import { presenter } from '@/ui/binding/presenter'
import { ActivitySpinner } from '@/ui/feedback/ActivitySpinner'
import { LoadState } from '@/ui/feedback/LoadState'
import { DepositSuccessPM } from './DepositSuccessPM'

const { translate } = Globals

export const DepositSuccessScreen = presenter(DepositSuccessPM, function DepositSuccessScreen({ pm }) {
  return (
    <LoadState of={pm.isConfirmed} loading={<ActivitySpinner />}>
      {(isConfirmed) => (
        <ResultView
          icon={isConfirmed ? 'check-circle' : 'info'}
          title={translate(isConfirmed ? 'deposit.result.success' : 'deposit.result.unconfirmed')}
          text={translate(isConfirmed ? 'deposit.result.success_text' : 'deposit.result.unconfirmed_text')}
          button={{ label: translate('popup.ok'), onPress: goHome }}
        />
      )}
    </LoadState>
  )
})

export function DepositFailScreen() {
  return (
    <ResultView
      icon="alert"
      title={translate('deposit.result.failure')}
      text={translate('deposit.result.failure_text')}
      button={{ label: translate('forms.try_again'), onPress: () => appStore.popTo('DEPOSIT_VIEW') }}
    />
  )
}
