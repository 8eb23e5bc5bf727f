import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { Globals } from '@/base/Globals'
import type { Loadable } from '@/base/Resource'
import { LoadedForm } from '@/payments/parts/LoadedForm'
import { AccountPage } from '@/ui/layout/AccountPage'
import { lazyView } from '@/ui/lazy/lazyView'
import { ModalBase } from '@/ui/overlays/ModalBase'
import type { WithdrawalFlow } from './WithdrawalFlow'

const { translate } = Globals

// Its phone number rule imports large tables, which most withdrawals never need.
const ThirdPartyDeterminationForm = lazyView(
  async () => (await import('./thirdParty/ThirdPartyDeterminationForm')).ThirdPartyDeterminationForm,
  { loading: null },
)

interface Props {
  flow: WithdrawalFlow
  loads: readonly Loadable<unknown>[]
  onRetry: () => unknown
  children: ReactNode
}

/** What surrounds either withdrawal form. The modal stays mounted whatever the form shows. */
export const WithdrawalFrame = observer(function WithdrawalFrame({ flow, ...form }: Props) {
  return (
    <AccountPage kind="bare" title="withdrawal.title">
      <LoadedForm errorTitle={translate('withdrawal.not_loaded')} {...form} />
      <ModalBase
        title={translate('withdraw.playerWithdrawalForm')}
        isOpen={flow.displayThirdPartyForm}
        outlastsLinks
        onClose={() => void flow.onCloseThirdPartyForm()}
      >
        {flow.thirdPartyDraft && (
          <ThirdPartyDeterminationForm
            draft={flow.thirdPartyDraft}
            withdrawThirdPartyDetermination={flow.withdrawThirdPartyDetermination}
          />
        )}
      </ModalBase>
    </AccountPage>
  )
})
