/*
 * Sends events, tags and the balance of a customer to one tracker, with each module call wrapped
 * in the base class's use. A placed bet sets its tags first and then registers one event that sums
 * it up.
 */
import { device } from '@/platform/device'
import { withoutSecrets } from '@/platform/errors/withoutSecrets'
import { otherLevels, type OtherLevelsModule } from '@/platform/trackers/otherLevels'
import type { Facts } from '@/platform/trackers/TrackerRow'
import { Tracker } from './Tracker'
import { unixSeconds } from './unixSeconds'

type EventType =
  | 'registrationStarted'
  | 'registrationCompleted'
  | 'registrationFailed'
  | 'browse'
  | 'betSlip'
  | 'betConfirmation'
  | 'depositCompleted'
  | 'depositFailed'

type TimeTag = 'LastBetDate' | 'LastBetSportTime' | 'LastFreePlayBet' | 'FirstDeposit' | 'LastLogin' | 'LastDeposit'

/** The tracked fields of a placed bet. */
interface ConfirmedBet {
  betType: string
  potentialPayout: number
  isFreeBet?: boolean
  betParts: { eventName: string; marketName: string; selectionName: string }[]
}

class OtherLevelsTracker extends Tracker<OtherLevelsModule> {
  private lastBalance: number | undefined

  registerEvent(type: EventType, facts: Facts): void {
    // Android gets the facts as JSON text, other platforms as an object; both are made from the
    // cleaned facts.
    const clean = withoutSecrets(facts)
    this.use((sdk) => sdk.registerEvent(type, device.isAndroid ? JSON.stringify(clean) : clean))
  }

  registerUser(id: string | number): void {
    this.use((sdk) => sdk.registerUser(String(id)))
  }

  setTimestampTag(tag: TimeTag): void {
    this.use((sdk) => sdk.setTimestampTag(tag, unixSeconds()))
  }

  betConfirmation(bet: ConfirmedBet, sport = ''): void {
    // Joins one field of all parts, with a space after each: the events A and B give 'A B '.
    const joined = (name: keyof ConfirmedBet['betParts'][number]) =>
      bet.betParts.map((part) => `${part[name]} `).join('')
    this.use((sdk) => sdk.setStringTag('LastBetSportType', sport))
    // In a combined bet the first part alone names the market; a bet without parts sends an empty
    // text.
    this.use((sdk) => sdk.setStringTag('LastMarketType', bet.betParts[0]?.marketName ?? ''))
    this.setTimestampTag('LastBetDate')
    this.setTimestampTag('LastBetSportTime')
    if (bet.isFreeBet) this.setTimestampTag('LastFreePlayBet')
    this.registerEvent('betConfirmation', {
      GameName: joined('eventName'),
      MarketName: joined('marketName'),
      SelectionName: joined('selectionName'),
      SportName: sport,
      BetType: bet.betType,
      Value: bet.potentialPayout,
    })
  }

  passBalance(balance: number): void {
    // A balance equal to the last one is not sent again. The first always passes, as lastBalance
    // starts undefined.
    if (balance === this.lastBalance) return
    this.lastBalance = balance
    this.use((sdk) => sdk.setNumericTag('Balance', String(balance)))
  }
}

export const otherLevelsTracker = new OtherLevelsTracker(otherLevels)
