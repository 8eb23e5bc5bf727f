import { makeAutoObservable } from 'mobx'
import { Globals } from '@/base/Globals'
import { sessionKey } from '@/safer-gambling/limitTable'
import { selfLimitsStore } from '@/safer-gambling/selfLimitsStore'

const range = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, index) => from + index)

const inMinutes = (count: number | string) => ({
  label: `${count} ${Globals.translate(Number(count) === 1 ? 'minute' : 'minutes')}`,
  value: String(count),
})

const inHours = (count: number) => ({
  label: `${count} ${Globals.translate(count === 1 ? 'hour' : 'hours')}`,
  value: String(count * 60),
})

export class SessionLimitSectionPM {
  private choice: string | undefined = undefined

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  /** In minutes; empty when there is none. */
  get savedSessionLimit(): string {
    return selfLimitsStore.limitValue(sessionKey())
  }

  get sessionLimit(): string {
    return this.choice ?? this.savedSessionLimit
  }

  get sessionOptions(): { label: string; value: string }[] {
    const options =
      sessionKey() === 'AUTO_LOGOUT_MINUTES'
        ? [...range(1, 60).map(inMinutes), ...range(2, 6).map(inHours)]
        : range(1, 6).map(inHours)
    const saved = this.savedSessionLimit
    // A limit set elsewhere may lie between the steps.
    if (saved && !options.some(({ value }) => value === saved)) options.push(inMinutes(saved))
    return options.toSorted((one, other) => Number(one.value) - Number(other.value))
  }

  /** A saved limit can only be shortened. */
  get isTooHigh(): boolean {
    return this.savedSessionLimit !== '' && Number(this.savedSessionLimit) <= Number(this.sessionLimit)
  }

  onSessionLimitChange(value: string | undefined): void {
    this.choice = value
  }

  async onSave(): Promise<void> {
    await selfLimitsStore.saveLimits({ [sessionKey()]: this.sessionLimit })
    this.onSessionLimitChange(undefined)
  }

  dispose(): void {
    this.choice = undefined
  }
}
