import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { Globals } from '@/base/Globals'
import type { Loadable } from '@/base/Resource'
import { LoadedForm } from '@/payments/parts/LoadedForm'
import { paymentsStore } from '@/payments/paymentsStore'
import { StatusBlock } from '@/ui/feedback/StatusBlock'
import { AccountPage } from '@/ui/layout/AccountPage'
import { ThemedKeyboardAwareScrollView } from '@/ui/theme/themed'
import type { DepositModel } from './DepositModel'

const { translate } = Globals

interface Props {
  pm: DepositModel
  /** What the form needs beyond the account's status and limits. */
  loads?: readonly Loadable<unknown>[]
  /** Shown in place of the form when the account may not deposit. */
  blocked: ReactNode
  children: ReactNode
}

/** What surrounds either deposit form. */
export const DepositFrame = observer(function DepositFrame({ pm, loads = [], blocked, children }: Props) {
  const { accountStatus, depositLimits } = paymentsStore
  const hasNoMethod = !pm.isShowGateways && !paymentsStore.limits.length
  const reason = pm.isTimeout ? <StatusBlock icon="hourglass" title={translate('error.funds.timeout')} /> : blocked
  return (
    <AccountPage kind="bare" title="generic.deposit">
      <LoadedForm
        // Whoever may not deposit is told why, whatever else has failed.
        loads={reason ? [accountStatus] : [accountStatus, depositLimits, ...loads]}
        errorTitle={translate('deposit.not_loaded')}
        onRetry={() => pm.fetch()}
      >
        {reason ||
          (hasNoMethod ? (
            <StatusBlock icon="card" title={translate('deposit.account_restricted')} />
          ) : (
            <ThemedKeyboardAwareScrollView>{children}</ThemedKeyboardAwareScrollView>
          ))}
      </LoadedForm>
    </AccountPage>
  )
})
