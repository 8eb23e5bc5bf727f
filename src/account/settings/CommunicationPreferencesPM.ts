import { action, makeObservable, observableRef } from 'mobx'
import { reportIfUnsaved, showSuccess } from '@/account/shared/alerts'
import { onLongAbsence } from '@/base/lifecycle'
import type { SwitchItem } from '@/forms/fields/SwitchRow'
import {
  communicationPreferencesStore as store,
  type Conditions,
  type ShownCondition,
} from './communicationPreferencesStore'

/** The saved consents with the customer's changes on top. They are saved by a button. */
export class CommunicationPreferencesPM {
  readonly conditions = store.conditions
  changes: Conditions = {}

  constructor() {
    makeObservable(this, { changes: observableRef, setChanges: action })
  }

  get isChanged(): boolean {
    return store.differsFrom(this.changes)
  }

  get isSaving(): boolean {
    return store.isSaving
  }

  async fetch(): Promise<void> {
    await this.conditions.load()
  }

  mount() {
    return onLongAbsence.add(this.conditions.reload)
  }

  switchOf(name: ShownCondition, label: string): SwitchItem {
    return {
      label,
      value: this.changes[name] ?? Boolean(this.conditions.value?.[name]),
      disabled: this.isSaving,
      onValueChange: (isOn) => void this.choose({ [name]: isOn }),
    }
  }

  async saveCommunicationPreferences(): Promise<void> {
    const outcome = await store.updateCommunicationPreferences(this.changes)
    if (outcome.kind !== 'confirmed') return reportIfUnsaved(outcome)
    this.setChanges({})
    showSuccess()
  }

  dispose(): void {
    this.setChanges({})
  }

  setChanges(changes: Conditions): void {
    this.changes = changes
  }

  protected async choose(choice: Conditions): Promise<void> {
    this.setChanges({ ...this.changes, ...choice })
  }
}

/** Saves each choice at once. */
export class MarketingPreferencesPM extends CommunicationPreferencesPM {
  protected override async choose(choice: Conditions): Promise<void> {
    this.setChanges(choice)
    const outcome = await store.updateCommunicationPreferences(choice)
    // The switch shows what the server holds: somebody who withdrew a consent must learn that it still does.
    this.setChanges({})
    reportIfUnsaved(outcome)
  }
}
