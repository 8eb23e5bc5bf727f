/*
 * Holds the year chosen for a statement and runs its export, then tells the customer how it ended.
 * The loading flag admits one export at a time, and the session mark keeps a failure from being
 * shown in a later session.
 */
import { makeAutoObservable, runInAction } from 'mobx'
import { showNotice } from '@/account/shared/alerts'
import { Globals } from '@/base/Globals'
import { session } from '@/core/session'
import { devWarn } from '@/platform/devWarn'
import { firstHistoryDay } from '@/registration/store/firstHistoryDay'
import { exportStatement } from './exportStatement'

export class WinLossStatementPM {
  readonly currentYear = new Date().getFullYear()
  selectedYear = this.currentYear
  loading = false

  constructor() {
    // Binding lets a view pass setYear on as a bare function.
    makeAutoObservable(this, {}, { autoBind: true })
  }

  /** From the year of registration to this one. */
  get years(): { label: string; value: number }[] {
    const registered = firstHistoryDay().year()
    // Taking the earlier year keeps the list from being empty: registered in 2023 and seen in
    // 2026, it has 2026 - 2023 + 1 = 4 years.
    const first = registered < this.currentYear ? registered : this.currentYear
    return Array.from({ length: this.currentYear - first + 1 }, (_, n) => ({ label: `${first + n}`, value: first + n }))
  }

  setYear(year: number): void {
    this.selectedYear = year
  }

  async onExport(): Promise<void> {
    if (this.loading) return
    this.loading = true
    const isCurrent = session.mark()
    const title = Globals.translate('download_app_button.text2')
    try {
      const outcome = await exportStatement(this.selectedYear)
      // A cancelled export ends without a notice.
      if (outcome === 'saved') showNotice(title, Globals.translate('winLossStatement.downloadMessage'))
    } catch (error) {
      devWarn('The statement was not exported', error)
      if (isCurrent()) showNotice(title, Globals.translate('winLossStatement.downloadFailedMessage'))
    }
    // Code after an await runs outside the action, so this change needs one of its own.
    runInAction(() => (this.loading = false))
  }
}
