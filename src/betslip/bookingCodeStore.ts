import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { analyticsStore } from '@/base/tracking/analyticsStore'
import { core } from '@/core'
import { session } from '@/core/session'
import { sportsbookApi } from '@/net/sportsbookApi'
import { devWarn } from '@/platform/devWarn'
import { timeText } from '@/ui/format/displayTime'
import { showAlert } from '@/ui/overlays/showAlert'
import { placeBetStore } from './placeBetStore'

interface SavedSelection {
  date: string
  event: string
  selection: string
}

/** Saves the slip on the server under a booking code, by which it can be placed elsewhere. */
class BookingCodeStore {
  /** Empty while none is shown. */
  code = ''
  selections: readonly SavedSelection[] = []

  constructor() {
    makeAutoObservable(this, { selections: observableRef }, { autoBind: true })
  }

  /** Unstaked bets are included, except teasers. On failure the slip stays. */
  async save(): Promise<void> {
    const { singles, parlay, systemBets, teasers } = core.betslip.betslip
    const bets = [...singles, ...(parlay ? [parlay] : []), ...systemBets, ...teasers.filter(({ isStaked }) => isStaked)]
    const body = core.betslip.requestOf(
      bets.map((bet) => bet.toPlace()),
      core.betslip.acceptOddsChanges,
    )
    const selections = singles
      .flatMap((bet) => bet.selections)
      .map(({ event, name }) => ({
        date: timeText(event?.eventTime ?? 0, 'DD/MM/YYYY'),
        event: event?.name ?? '',
        selection: name,
      }))
    const isCurrent = session.mark()
    try {
      const { Result: saved } = await sportsbookApi.saveBetslip(JSON.stringify({ PlaceBetsRequest: body }))
      if (!saved?.id) throw new Error('The server returned no booking code')
      if (!isCurrent()) return
      analyticsStore.setCurrentScreen('PlaceBetStore', placeBetStore)
      runInAction(() => Object.assign(this, { code: saved.id, selections }))
    } catch (error) {
      devWarn('The slip was not saved', error)
      if (isCurrent()) showAlert('There was an error', '')
    }
  }

  /** The customer has noted the code, and the slip is saved on the server. */
  close(): void {
    core.betslip.clear()
    this.forget()
  }

  forget(): void {
    Object.assign(this, { code: '', selections: [] })
  }
}

export const bookingCodeStore = new BookingCodeStore()
