import { makeAutoObservable } from 'mobx'

const debounceTime = 5_000

/** Keeps a button off for a while after its work is done. */
export class DebounceButton {
  disabledButton = false
  private timer: ReturnType<typeof setTimeout> | undefined = undefined

  constructor() {
    makeAutoObservable<this, 'timer'>(this, { timer: false }, { autoBind: true })
  }

  onClick(): void {
    this.clear()
    this.disabledButton = true
    this.timer = setTimeout(this.clear, debounceTime)
  }

  clear(): void {
    clearTimeout(this.timer)
    this.disabledButton = false
  }
}
