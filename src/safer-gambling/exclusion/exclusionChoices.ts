import type { Dayjs } from 'dayjs'
import { makeAutoObservable, observableRef } from 'mobx'
import type { PeriodName } from '@/safer-gambling/periods'

/** Boxes of the time-out and self-exclusion forms. The two "TEL" boxes are the consent to tell other licensees. */
export type ChoiceBox =
  | 'timeout'
  | 'timeoutTEL'
  | 'deactivation'
  | 'deactivationTEL'
  | 'wavierAndRelease'
  | 'acknowledgmentFirst'
  | 'acknowledgmentSecond'
  | 'acknowledgmentThird'

/** What the customer has chosen but not saved. Every screen that offers a time-out or an exclusion shows the same. */
class ExclusionChoices {
  readonly ticked = new Set<ChoiceBox>()
  timeoutPeriod: PeriodName | undefined = undefined
  customTimeoutDate: Dayjs | undefined = undefined
  deactivateAccountPeriod: PeriodName | undefined = undefined

  constructor() {
    makeAutoObservable(this, { customTimeoutDate: observableRef }, { autoBind: true })
  }

  toggle(box: ChoiceBox): void {
    if (!this.ticked.delete(box)) this.ticked.add(box)
    else if (box === 'deactivation') this.deactivateAccountPeriod = undefined
  }

  setTimeoutPeriod(period: PeriodName): void {
    this.timeoutPeriod = period
  }

  setCustomTimeoutDate(date: Dayjs): void {
    this.customTimeoutDate = date
  }

  setDeactivateAccountPeriod(period: PeriodName | undefined): void {
    this.deactivateAccountPeriod = period
  }

  reset(): void {
    this.ticked.clear()
    this.timeoutPeriod = this.customTimeoutDate = this.deactivateAccountPeriod = undefined
  }
}

export const exclusionChoices = new ExclusionChoices()
