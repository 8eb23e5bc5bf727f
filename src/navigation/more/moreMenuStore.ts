import { makeAutoObservable } from 'mobx'

/** The "More" menu and what is typed into it. No control opens it yet, and nothing is sent. */
class MoreMenuStore {
  isMenuVisible = false
  betslipSearchSearchTextValue = ''
  bookingCodeSearchTextValue = ''
  ticketReprintTextValue = ''

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  setMenuState(): void {
    this.isMenuVisible = !this.isMenuVisible
  }

  updateBetSlipSearchText(text: string): void {
    this.betslipSearchSearchTextValue = text
  }

  updateBookingCodeSearchText(text: string): void {
    this.bookingCodeSearchTextValue = text.toUpperCase()
  }

  updateTicketReprintSearchText(text: string): void {
    this.ticketReprintTextValue = text
  }
}

export const moreMenuStore = new MoreMenuStore()
