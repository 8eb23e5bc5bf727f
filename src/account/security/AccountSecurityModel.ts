import { makeAutoObservable, runInAction } from 'mobx'
import { reportIfUnsaved, showSuccess } from '@/account/shared/alerts'
import type { TranslationKey } from '@/brand/translations/TextKey'
import { securityStore, type Protection } from './securityStore'

export interface AccountSecurityProps {
  /** What the save sends, in order. */
  protections: readonly Protection[]
  title: TranslationKey
}

/** The switches of both security screens. Nothing is sent before the save. */
export class AccountSecurityModel {
  loading = false
  private choices: Partial<Record<Protection, boolean>> = {}

  constructor(private readonly props: Pick<AccountSecurityProps, 'protections'>) {
    makeAutoObservable<this, 'props'>(this, { props: false, isOn: false }, { autoBind: true })
  }

  isOn(protection: Protection): boolean {
    return this.choices[protection] ?? securityStore.isOn(protection)
  }

  choose(protection: Protection, isOn: boolean): void {
    this.choices[protection] = isOn
  }

  async save(): Promise<void> {
    if (this.loading) return
    this.loading = true
    await this.sendAll()
    runInAction(() => (this.loading = false))
  }

  private async sendAll(): Promise<void> {
    for (const protection of this.props.protections) {
      const outcome = await securityStore.set(protection, this.isOn(protection))
      if (outcome.kind !== 'confirmed') return reportIfUnsaved(outcome)
    }
    showSuccess()
  }
}
