/*
 * Turns quick presses into a password prompt and, on a match, closes the prompt and opens the
 * environment selector.
 */
import { makeAutoObservable } from 'mobx'
import { passwordUnlocks, unlock } from './selectorLock'
import { TapCounter } from './TapCounter'

const longestPause = 300

/** Five quick taps, then the password; its last character opens the selector. */
export class EnvSelectorUnlockPM {
  showModal = false
  password = ''
  private taps = new TapCounter(5, longestPause)

  constructor() {
    // The counter is bookkeeping that no view reads, so it is not observable. Auto-binding lets
    // views pass the methods as bare callbacks.
    makeAutoObservable<this, 'taps'>(this, { taps: false }, { autoBind: true })
  }

  onPress(): void {
    if (!this.taps.tap()) return
    // Each opening starts with an empty field.
    this.password = ''
    this.showModal = true
  }

  onChangePassword(text: string): void {
    this.password = text
    if (!passwordUnlocks(text)) return
    this.showModal = false
    unlock()
  }

  close(): void {
    this.showModal = false
  }
}
