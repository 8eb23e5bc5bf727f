import { makeAutoObservable } from 'mobx'
import type { GestureResponderHandlers } from 'react-native'
import { Globals } from '@/base/Globals'
import { buildFeature } from '@/config/features'
import { LOCAL_STORAGE_KEYS } from '@/config/storageKeys'
import { writeStored } from '@/config/writeStored'
import { session } from '@/core/session'
import { activity } from '@/platform/input/activity'
import { showAlert, withdrawAlert, type AlertButton } from '@/ui/overlays/showAlert'

const path = 'account.compliance.inactiveSessionLogout'
const minute = 60_000
/** How often the time of the last activity is stored, for a start after a crash. */
const storeInterval = 10_000

/** Warns, then logs out, an inactive customer. Uses the wall clock, as timers don't run in the background. */
export class InactivityStore {
  /** For the root view. They only observe, so every touch still reaches its target. */
  readonly handlers: GestureResponderHandlers = {
    onStartShouldSetResponderCapture: () => this.touch(),
    onMoveShouldSetResponderCapture: () => this.touch(),
  }

  private duration = 0
  private warningDuration = 0
  private lastTouch = 0
  /** The buttons of the warning while it is showing: only they count as activity. */
  private warning: readonly AlertButton[] | undefined = undefined
  private timer: ReturnType<typeof setTimeout> | undefined = undefined

  constructor() {
    makeAutoObservable<this, 'warning'>(this, { handlers: false, warning: false }, { autoBind: true })
  }

  /** The rule is part of the build, which no server can change. */
  start(): void {
    if (!buildFeature(`${path}.enabled`)) return
    this.duration = minute * buildFeature(`${path}.duration`)
    this.warningDuration = minute * buildFeature(`${path}.inactivePopupWarning`)
    activity.watch(this.touch)
    this.reset()
  }

  /** Never claims the touch. */
  touch(): false {
    // Timers stand still while a computer sleeps, and the touch that wakes it must not extend the session.
    if (Date.now() - this.lastTouch >= this.duration) this.check()
    if (!this.warning) this.noteActivity()
    return false
  }

  /** Restarts the countdown; does nothing while logged out. A warning that the end of the session has overtaken goes. */
  reset(): void {
    if (this.warning) withdrawAlert(this.warning)
    this.warning = undefined
    this.noteActivity()
    this.check()
  }

  /** Does what is due and schedules the next check. */
  check(): void {
    clearTimeout(this.timer)
    if (!this.duration || !session.isLoggedIn) return
    const elapsed = Date.now() - Math.max(this.lastTouch, activity.latest())
    // The device's clock was set back.
    if (elapsed < 0) this.noteActivity()
    const idle = Math.max(0, elapsed)
    if (idle >= this.duration) {
      void session.end(Globals.Features(`${path}.timeoutPopup`) ? 'inactivity' : 'customer')
      return
    }
    const warns = this.warningDuration > 0 && !this.warning
    if (warns && idle >= this.warningDuration) this.warn(this.duration - idle)
    const next = warns && idle < this.warningDuration ? Math.min(this.warningDuration, this.duration) : this.duration
    this.timer = setTimeout(this.check, next - idle)
  }

  private noteActivity(): void {
    const now = Date.now()
    if (Math.trunc(now / storeInterval) !== Math.trunc(this.lastTouch / storeInterval))
      void writeStored(LOCAL_STORAGE_KEYS.LAST_ACTIVE, String(now))
    this.lastTouch = now
    activity.note(now)
  }

  private warn(timeLeft: number): void {
    const text = Globals.translate('auto_logout.content', '', { minutes: Math.max(1, Math.round(timeLeft / minute)) })
    this.warning = [{ text: 'OK', onPress: this.reset }]
    showAlert(Globals.translate('auto_logout.title'), text, this.warning)
  }
}

export const inactivityStore = new InactivityStore()
