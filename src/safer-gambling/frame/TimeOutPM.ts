import dayjs, { type Dayjs } from 'dayjs'
import { makeAutoObservable, observableRef } from 'mobx'
import { serverNow } from '@/core/serverTime'
import { exclusionChoices } from '@/safer-gambling/exclusion/exclusionChoices'
import { getCustomTimeUntil } from '@/safer-gambling/periods'
import { selfLimitsStore } from '@/safer-gambling/selfLimitsStore'
import type { InnerPageProps } from './SaferGamblingPM'

const longestDays = 42

const later = (one: Dayjs, other: Dayjs | undefined) => (other?.isAfter(one) ? other : one)

export class TimeOutPM {
  private picked: Dayjs | undefined = undefined

  constructor(readonly props: InnerPageProps) {
    // The dates follow the clock, so they must not be cached.
    makeAutoObservable<this, 'picked'>(
      this,
      { props: false, picked: observableRef, savedTimeoutDate: false, minDate: false, maxDate: false, timeOut: false },
      { autoBind: true },
    )
  }

  /** The end of the running time-out. */
  get savedTimeoutDate(): Dayjs | undefined {
    return selfLimitsStore.timeoutEnd > serverNow() ? dayjs(selfLimitsStore.timeoutEnd) : undefined
  }

  /** A running time-out can only be extended. */
  get minDate(): Dayjs {
    return (this.savedTimeoutDate ?? dayjs(serverNow()).add(1, 'day')).startOf('day')
  }

  /** Also the latest end. */
  get maxDate(): Dayjs {
    return later(dayjs(serverNow()).add(longestDays, 'days'), this.savedTimeoutDate)
  }

  /** The last day of the time-out to be saved. */
  get timeOut(): Dayjs {
    return later(this.minDate, this.picked)
  }

  async fetch(): Promise<void> {
    await selfLimitsStore.fetchSelfLimits()
  }

  onChange(date: Dayjs): void {
    this.picked = date
  }

  async onSubmit(): Promise<void> {
    this.props.parentPm.setHideCloseIcon(true)
    const end = Math.max(getCustomTimeUntil(this.timeOut, this.maxDate), selfLimitsStore.timeoutEnd)
    await selfLimitsStore.saveTimeoutChanges(end, exclusionChoices.ticked.has('timeoutTEL'))
  }
}
