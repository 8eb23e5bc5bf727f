/*
 * Passes the user id, events and tags to one tracker's module through use of the base class.
 */
import { xtremePush, type XtremePushModule } from '@/platform/trackers/xtremePush'
import { Tracker } from './Tracker'
import { unixSeconds } from './unixSeconds'

type TimeTag = 'Signed_Up_Date' | 'Last_Login_Date' | 'Last_Deposit_Date' | 'Last_Wager_Date'

class XtremePushTracker extends Tracker<XtremePushModule> {
  setUser(id: string | number): void {
    this.use((sdk) => sdk.setUser(String(id)))
  }

  hitEvent(name: 'Account_Created' | 'Last_Login'): void {
    this.use((sdk) => sdk.hitEvent(name))
  }

  /** The value of a time tag is the current time. */
  hitTagWithValue(tag: TimeTag): void
  hitTagWithValue(tag: 'Sport_Played', sport: string): void
  /**
   * The default is worked out at each call, so a time tag gets the moment of the call. The
   * overloads make the sport a must for Sport_Played.
   */
  hitTagWithValue(tag: string, value = unixSeconds()): void {
    this.use((sdk) => sdk.hitTagWithValue(tag, value))
  }
}

export const xtremePushTracker = new XtremePushTracker(xtremePush)
