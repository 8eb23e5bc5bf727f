import { makeAutoObservable, observableRef } from 'mobx'
import { createContext } from 'react'
import type { HostInstance } from 'react-native'
import { toCents } from '@/core/bets/returns'
import { hasKeyboard } from '@/platform/input/keyboardFocus'

/** An amount field. Its text is re-read on each key, so that changes from elsewhere are never overwritten. */
export interface AmountField {
  readonly text: string
  change(text: string): void
  /** Editing has ended. */
  end?(): void
}

export const backspace = '←'
export const longestAmount = 10

/** Whether fields use the slip's own keypad or the system keyboard. */
export const OwnKeypad = createContext(true)

/** The keypad writes to one field at a time. */
class CustomKeypadStore {
  field: AmountField | undefined = undefined
  /** The field on screen, for measuring its position. */
  input: HostInstance | undefined = undefined

  constructor() {
    makeAutoObservable(this, { field: observableRef, input: observableRef }, { autoBind: true })
  }

  get isVisible(): boolean {
    return this.field !== undefined
  }

  attach(field: AmountField, input?: HostInstance): void {
    this.field = field
    this.input = input
  }

  /** The field has unmounted. */
  detach(field: AmountField): void {
    if (this.field === field) this.release()
  }

  onPress(key: string): void {
    const text = this.field?.text ?? ''
    this.write(key === backspace ? text.slice(0, -1) : text + key)
  }

  onAddPress(amount: number): void {
    this.write(String((toCents(this.field?.text) + toCents(amount)) / 100))
  }

  /** Also takes the focus off the field. */
  onClose(): void {
    const { input } = this
    this.release()
    input?.blur()
  }

  /** Whoever types goes on from the field. */
  onEnter(): void {
    if (hasKeyboard) this.release()
    else this.onClose()
  }

  private release(): void {
    this.field = undefined
    this.input = undefined
  }

  private write(text: string): void {
    if (text.length <= longestAmount) this.field?.change(text)
  }
}

export const customKeypadStore = new CustomKeypadStore()
