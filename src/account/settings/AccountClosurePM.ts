import { makeAutoObservable, runInAction } from 'mobx'
import { securityStore } from '@/account/security/securityStore'
import { askYesOrNo } from '@/account/shared/alerts'
import { Globals } from '@/base/Globals'
import { formatMoney } from '@/core/money'
import { session } from '@/core/session'
import { accountStore } from '@/session/account/accountStore'
import { loginStore } from '@/session/login/loginStore'
import { showAlert } from '@/ui/overlays/showAlert'

export const REASONS = { OTHER: 'Other' } as const

/** The server gets these words, whatever the language. */
const reasons = ['Odds', 'Services', 'App', 'Web', REASONS.OTHER]

export class AccountClosurePM {
  closureReason = ''
  /** Kept while another reason is chosen, but sent only with "Other". */
  additionalReason = ''
  errMsg = ''

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  get pickerItems(): { label: string; value: string }[] {
    return reasons.map((value) => ({ value, label: Globals.translate(`account.closure.reason.${value}`) }))
  }

  get isSending(): boolean {
    return securityStore.closure.isRunning
  }

  setClosureReason(value: string): void {
    this.closureReason = value
  }

  setAdditionalReason(text: string): void {
    this.additionalReason = text
  }

  onSubmit(): void {
    const balance = formatMoney(accountStore.headerBalance)
    const question = Globals.translate('account.closure.confirm', '', { balance })
    askYesOrNo(Globals.translate('account.closure.title'), question, () => void this.close())
  }

  private async close(): Promise<void> {
    this.errMsg = ''
    const reason = this.closureReason === REASONS.OTHER ? this.additionalReason : this.closureReason
    const isCurrent = session.mark()
    const outcome = await securityStore.closure.run(reason)
    if (outcome.kind === 'ignored') return
    if (outcome.kind === 'confirmed') return isCurrent() ? loginStore.logout() : undefined
    const refusal = outcome.kind === 'refused' ? outcome.refusal : undefined
    const text = Globals.translate(refusal ? 'account.closure.failed' : 'account.closure.unconfirmed')
    if (isCurrent()) runInAction(() => (this.errMsg = refusal?.details || refusal?.value || text))
    // The closure ends the session itself, also when its reply is lost.
    else if (!session.isLoggedIn) showAlert(Globals.translate('account.closure.title'), text)
  }
}
