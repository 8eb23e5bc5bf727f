import { appStore } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { goHome } from '@/payments/outcome/notices'
import { ResultView } from '@/payments/parts/ResultView'
import { presenter } from '@/ui/binding/presenter'
import { ActivitySpinner } from '@/ui/feedback/ActivitySpinner'
import { LoadState } from '@/ui/feedback/LoadState'
import { DepositFailPM, DepositSuccessPM } from './DepositSuccessPM'

const { translate } = Globals

export const DepositSuccessScreen = presenter(DepositSuccessPM, function DepositSuccessScreen({ pm }) {
  return (
    <LoadState of={pm.isConfirmed} loading={<ActivitySpinner />}>
      {(isConfirmed) =>
        isConfirmed ? (
          <ResultView
            icon="check-circle"
            title={translate('deposit.result.success')}
            text={translate('deposit.result.success_text')}
            button={{ label: translate('popup.ok'), onPress: goHome }}
          />
        ) : (
          <NothingNew />
        )
      }
    </LoadState>
  )
})

export const DepositFailScreen = presenter(DepositFailPM, function DepositFailScreen({ pm }) {
  return (
    <LoadState of={pm.hasFailed} loading={<ActivitySpinner />}>
      {(hasFailed) =>
        hasFailed ? (
          <ResultView
            icon="alert"
            title={translate('deposit.result.failure')}
            text={translate('deposit.result.failure_text')}
            button={{ label: translate('forms.try_again'), onPress: () => appStore.popTo('DEPOSIT_VIEW') }}
          />
        ) : (
          <NothingNew />
        )
      }
    </LoadState>
  )
})

const NothingNew = () => (
  <ResultView
    icon="info"
    title={translate('deposit.result.unconfirmed')}
    text={translate('deposit.result.unconfirmed_text')}
    button={{ label: translate('popup.ok'), onPress: goHome }}
  />
)
