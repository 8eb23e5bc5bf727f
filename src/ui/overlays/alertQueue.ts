import { makeAutoObservable, observableShallow } from 'mobx'
import type { AlertButton } from './showAlert'

export interface QueuedAlert {
  title: string
  message: string
  buttons: readonly AlertButton[]
  cancelable: boolean
  /** Observable. False once the session of the customer who was asked has ended. */
  holds: () => boolean
}

/** Pending alerts, shown one at a time in order. */
class AlertQueue {
  /** How many alerts have been answered. */
  answered = 0
  private waiting: QueuedAlert[] = []

  constructor() {
    makeAutoObservable<this, 'waiting'>(this, { waiting: observableShallow }, { autoBind: true })
  }

  get current(): QueuedAlert | undefined {
    return this.waiting.find(({ holds }) => holds())
  }

  /** Some wait behind the one on the screen. */
  get hasHidden(): boolean {
    return this.waiting.filter(({ holds }) => holds()).length > 1
  }

  add(alert: QueuedAlert): void {
    this.waiting.push(alert)
  }

  /** The alert is removed before the handler runs, so that the handler may show the next one. */
  answer(button?: AlertButton): void {
    const { current } = this
    this.waiting = this.waiting.filter((alert) => alert !== current && alert.holds())
    this.answered += 1
    button?.onPress?.()
  }

  withdraw(buttons: readonly AlertButton[]): void {
    if (this.current?.buttons === buttons) this.answer()
    else this.waiting = this.waiting.filter((alert) => alert.buttons !== buttons)
  }

  /** Back key, Escape or a press outside the alert. */
  dismiss(): void {
    if (this.current?.cancelable) this.answer()
  }
}

export const alertQueue = new AlertQueue()
