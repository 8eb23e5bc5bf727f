import { actionBound, computed, makeObservable, observable, observableRef } from 'mobx'
import { appConstants } from '@/base/appConstants'
import type { Resource } from '@/base/Resource'
import { today } from '@/base/today'
import type { DateRange } from '@/ui/controls/fields/DateRangePickerPM'

const { INITIAL_DISPLAY_LENGTH, NEXT_BET_PAGE_SIZE } = appConstants

/** A list of bets that the server sends whole and the app shows page by page, within a period. */
export abstract class BetListStore<Bet> {
  abstract readonly bets: Pick<Resource<readonly Bet[]>, 'value'>
  displayLength: number = INITIAL_DISPLAY_LENGTH
  /** Without `toDate` it ends today, whichever day that is by now. */
  private pickedRange: (Partial<DateRange> & Pick<DateRange, 'fromDate'>) | undefined = undefined

  constructor() {
    makeObservable<this, 'pickedRange'>(this, {
      displayLength: observable,
      pickedRange: observableRef,
      displayBets: computed,
      setDateRange: actionBound,
      renderMore: actionBound,
      resetStore: actionBound,
    })
  }

  /** The last seven days, until the customer picks a period. Not computed, because it follows the clock. */
  get dateRange(): DateRange {
    return { fromDate: today().subtract(6, 'day'), toDate: today(), ...this.pickedRange }
  }

  /** Pages count bets before the filter. Pages without a match are skipped, or the list would look finished. */
  get displayBets(): readonly Bet[] {
    return (this.bets.value ?? []).slice(0, this.lengthWithMatch(this.displayLength, 0)).filter(this.matcher())
  }

  setDateRange({ fromDate, toDate }: DateRange): void {
    this.pickedRange = toDate.isSame(today(), 'day') ? { fromDate } : { fromDate, toDate }
  }

  renderMore(): void {
    const shown = this.lengthWithMatch(this.displayLength, 0)
    if (shown < (this.bets.value?.length ?? 0))
      this.displayLength = this.lengthWithMatch(shown + NEXT_BET_PAGE_SIZE, shown)
  }

  /** At logout. The bets themselves go with the session. */
  resetStore(): void {
    this.displayLength = INITIAL_DISPLAY_LENGTH
  }

  protected abstract matcher(): (bet: Bet) => boolean

  /** `length`, plus as many pages as it takes to include the first match at or after `start`. */
  private lengthWithMatch(length: number, start: number): number {
    const matches = this.matcher()
    const first = this.bets.value?.findIndex((bet, index) => index >= start && matches(bet)) ?? -1
    return length + Math.max(0, Math.ceil((first + 1 - length) / NEXT_BET_PAGE_SIZE)) * NEXT_BET_PAGE_SIZE
  }
}
