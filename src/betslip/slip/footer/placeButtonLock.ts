import { makeAutoObservable, reaction } from 'mobx'
import { core, type PlaceBetStatus } from '@/core'
import { HALF_SECOND } from '@/ui/format/durations'

/** After these the button turns into "Place bet". A session that is restored does so while the finger is on "Login". */
const stepsBeforePlacing: readonly PlaceBetStatus[] = ['LOG_IN', 'ACCEPT_ODDS_CHANGES', 'REMOVE_SUSPENDED_SELECTIONS']

/**
 * Disables the place button for a moment when its meaning changes under the finger. A double press must not accept a
 * price and place the bet, nor may a press on "accept" place it because the price just moved back. Shared by all
 * buttons, as the keypad has its own.
 */
class PlaceButtonLock {
  isLocked = false
  private timer: ReturnType<typeof setTimeout> | undefined = undefined

  constructor() {
    makeAutoObservable<this, 'timer'>(this, { timer: false }, { autoBind: true })
  }

  /** For as long as a button shows. Returns the disposer. */
  followStatus(): () => void {
    return reaction(
      () => core.betslip.placebetStatus,
      (_status, previous) => stepsBeforePlacing.includes(previous) && !core.betslip.isDisabled && this.lock(),
    )
  }

  lock(): void {
    this.isLocked = true
    clearTimeout(this.timer)
    this.timer = setTimeout(this.unlock, HALF_SECOND)
  }

  private unlock(): void {
    this.isLocked = false
  }
}

export const placeButtonLock = new PlaceButtonLock()
