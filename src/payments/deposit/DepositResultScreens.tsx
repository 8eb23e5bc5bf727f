/*
 * Shows how a deposit ended, once the presenter's model has loaded the answer. Both screens hand a
 * loadable boolean to Result, which shows a spinner until it is there, then the screen's own
 * message for true and a neutral one for false.
 */
import { appStore } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import type { Loadable } from '@/base/Resource'
import { goHome } from '@/payments/outcome/notices'
import { ResultView, type ResultViewProps } from '@/payments/parts/ResultView'
import { presenter } from '@/ui/binding/presenter'
import { ActivitySpinner } from '@/ui/feedback/ActivitySpinner'
import { LoadState } from '@/ui/feedback/LoadState'
import { DepositFailPM, DepositSuccessPM } from './depositResultModels'

const { translate } = Globals

/**
 * False doesn't mean that the deposit failed, only that it isn't confirmed, so the customer gets
 * the neutral message and not the failure.
 */
export const DepositSuccessScreen = presenter(DepositSuccessPM, function DepositSuccessScreen({ pm }) {
  return (
    <Result
      of={pm.isConfirmed}
      icon="check-circle"
      title={translate('deposit.result.success')}
      text={translate('deposit.result.success_text')}
      button={{ label: translate('popup.ok'), onPress: goHome }}
    />
  )
})

/**
 * False is no proof of success either. Only a failure that is known offers the way back to the
 * form to try again.
 */
export const DepositFailScreen = presenter(DepositFailPM, function DepositFailScreen({ pm }) {
  return (
    <Result
      of={pm.hasFailed}
      icon="alert"
      title={translate('deposit.result.failure')}
      text={translate('deposit.result.failure_text')}
      button={{ label: translate('forms.try_again'), onPress: () => appStore.popTo('DEPOSIT_VIEW') }}
    />
  )
})

/** The result, or that there is none to tell. */
const Result = ({ of, ...result }: ResultViewProps & { of: Loadable<boolean> }) => (
  <LoadState of={of} loading={<ActivitySpinner />}>
    {(isTrue) =>
      isTrue ? (
        <ResultView {...result} />
      ) : (
        <ResultView
          icon="info"
          title={translate('deposit.result.unconfirmed')}
          text={translate('deposit.result.unconfirmed_text')}
          button={{ label: translate('popup.ok'), onPress: goHome }}
        />
      )
    }
  </LoadState>
)
