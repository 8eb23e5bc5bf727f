import { makeAutoObservable, runInAction } from 'mobx'
import { reportIfUnsaved, showSuccess } from '@/account/shared/alerts'
import type { TranslationKey } from '@/brand/translations/TextKey'
import { securityStore, type Protection } from './securityStore'

export interface AccountSecurityProps {
  /** The switches, in the order in which they are saved. */
  protections: readonly Protection[]
  title: TranslationKey
}

/** The switches of both security screens. Nothing is sent before the save. */
export class AccountSecurityModel {
  readonly account = securityStore.account
  private choices: Partial<Record<Protection, boolean>> = {}

  constructor(private readonly props: Pick<AccountSecurityProps, 'protections'>) {
    makeAutoObservable<this, 'props'>(this, { account: false, props: false }, { autoBind: true })
  }

  /** Only these are sent: another device may have changed the others since. */
  get changes(): readonly Protection[] {
    return this.props.protections.filter((protection) => this.isOn(protection) !== securityStore.isOn(protection))
  }

  /** Also while the save of an earlier visit runs. */
  get loading(): boolean {
    return securityStore.change.isRunning
  }

  isOn(protection: Protection): boolean {
    return this.choices[protection] ?? securityStore.isOn(protection)
  }

  async fetch(): Promise<void> {
    await this.account.load()
  }

  choose(protection: Protection, isOn: boolean): void {
    if (isOn === securityStore.isOn(protection)) delete this.choices[protection]
    else this.choices[protection] = isOn
  }

  async save(): Promise<void> {
    if (this.loading) return
    for (const protection of this.changes) {
      const outcome = await securityStore.set(protection, this.isOn(protection))
      if (outcome.kind !== 'confirmed') return reportIfUnsaved(outcome)
      runInAction(() => delete this.choices[protection])
    }
    showSuccess()
  }
}
