import { action, makeObservable, observableRef } from 'mobx'
import { reportIfUnsaved, showSuccess } from '@/account/shared/alerts'
import type { SwitchItem } from '@/forms/fields/SwitchRow'
import {
  communicationPreferencesStore as store,
  type Conditions,
  type ShownCondition,
} from './communicationPreferencesStore'

/** The saved consents with the customer's unsaved changes on top. */
class ConsentsDraft {
  readonly conditions = store.conditions
  changes: Conditions = {}

  constructor() {
    makeObservable<ConsentsDraft, 'setChanges'>(this, { changes: observableRef, setChanges: action })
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

  switchOf(name: ShownCondition, label: string): SwitchItem {
    return {
      label,
      value: this.changes[name] ?? Boolean(this.conditions.value?.[name]),
      disabled: this.isSaving,
      onValueChange: (isOn) => this.setChanges({ ...this.changes, [name]: isOn }),
    }
  }

  protected setChanges(changes: Conditions): void {
    this.changes = changes
  }
}

/** Saves by a button. */
export class CommunicationPreferencesPM extends ConsentsDraft {
  async saveCommunicationPreferences(): Promise<void> {
    const outcome = await store.updateCommunicationPreferences(this.changes)
    if (outcome.kind !== 'confirmed') return reportIfUnsaved(outcome)
    this.setChanges({})
    showSuccess()
  }

  dispose(): void {
    this.setChanges({})
  }
}

/** Saves when the screen is left. */
export class MarketingPreferencesPM extends ConsentsDraft {
  async dispose(): Promise<void> {
    const { changes, isChanged } = this
    this.setChanges({})
    // Somebody who withdrew a consent must learn that it still holds.
    if (isChanged) reportIfUnsaved(await store.updateCommunicationPreferences(changes))
  }
}
