import { makeAutoObservable } from 'mobx'
import { Globals } from '@/base/Globals'
import { formatDateTime } from '@/safer-gambling/formatDateTime'
import { limitAmount } from '@/safer-gambling/limitAmount'
import { limitGroups, type LimitGroup, type LimitTab } from '@/safer-gambling/limitTable'
import { selfLimitsStore } from '@/safer-gambling/selfLimitsStore'

/** The model of every tabbed limit section. */
export class LimitSectionPM {
  input = ''
  private selectedId: string | undefined = undefined
  readonly group: LimitGroup

  constructor({ group }: { group: LimitGroup }) {
    this.group = group
    makeAutoObservable(this, { group: false }, { autoBind: true })
  }

  get limitsTabs(): readonly LimitTab[] {
    if (this.group !== limitGroups.deposit) return this.group.tabs
    const available: readonly string[] = Globals.Features('account.selfLimits.availableDepositLimits')
    return this.group.tabs.filter(({ id }) => available.includes(id))
  }

  get selectedTab(): LimitTab | undefined {
    return this.limitsTabs.find(({ id }) => id === this.selectedId) ?? this.limitsTabs[0]
  }

  /** Every limit of the group that is in force or will be, also one whose tab the brand hides. */
  get currentLimits() {
    const showsPending = Globals.Features('account.selfLimits.useNewValueObjectInLimits')
    const show = (value: string) => (this.group.countOf ? value : limitAmount(value, { trimCents: true }))
    const availableFrom = `${Globals.translate('generic.available_from')}:`
    const captionOf = (newValue: string) =>
      newValue ? `${show(newValue)} ${availableFrom}` : `${Globals.translate('self_exclusion.removed_on')}:`
    return this.group.tabs.flatMap(({ key, label }) => {
      const limit = selfLimitsStore.limitInForce(key)
      const pending = showsPending ? selfLimitsStore.pendingLimit(key) : undefined
      if (!limit && !pending?.value) return []
      return {
        key,
        labelText: `${Globals.translate<string>(label)}:`,
        valueText: limit ? show(limit.value) : Globals.translate('self_exclusion.not_set'),
        /** What the date is that of: a pending change, or else the limit in force. */
        caption: pending ? captionOf(pending.value) : availableFrom,
        date: formatDateTime(pending ? pending.effectiveFrom : limit?.lastModified),
      }
    })
  }

  get canSave(): boolean {
    return this.input.trim() !== '' && this.selectedTab !== undefined
  }

  /** Empties the field, so that a value typed for one period is never saved under another. */
  selectTab(id: string): void {
    this.selectedId = id
    this.input = ''
  }

  onChange(text: string): void {
    this.input = text
  }

  async onSave(): Promise<void> {
    const { selectedTab, input } = this
    if (!selectedTab || selfLimitsStore.saving) return
    const isSaved = await selfLimitsStore.saveLimits({ [selectedTab.key]: input })
    if (isSaved && this.input === input) this.onChange('')
  }
}
