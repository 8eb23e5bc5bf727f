import { reaction } from 'mobx'
import { useEffect, useRef, type RefObject } from 'react'
import type { HostInstance } from 'react-native'
import { core } from '@/core'
import { takeLostFocus } from '@/platform/input/keyboardFocus.web'

const elementOf = (ref: RefObject<HostInstance | null>) => ref.current as HTMLElement | null

/**
 * The slip comes after hundreds of prices in the tab order. So the first Tab after a selection was added goes to the
 * slip's button, as it would to a popup, and Shift+Tab from there returns to the price.
 */
export function useTabFromPrice() {
  const opener = useRef<HostInstance>(null)
  useEffect(() => {
    let price: Element | null = null
    let hasJumped = false
    const stopWatching = reaction(
      () => core.betslip.selections.size,
      (size, before) => {
        price = size > before ? document.activeElement : null
        hasJumped = false
      },
    )
    const onKeyDown = (event: KeyboardEvent) => {
      const button = elementOf(opener)
      if (event.key !== 'Tab' || !button || !(price instanceof HTMLButtonElement && price.isConnected)) return
      const [from, to] = event.shiftKey ? [button, price] : [price, button]
      if (event.target !== from || hasJumped !== event.shiftKey) return
      event.preventDefault()
      hasJumped = true
      to.focus()
    }
    document.addEventListener('keydown', onKeyDown)
    return () => {
      stopWatching()
      document.removeEventListener('keydown', onKeyDown)
    }
  }, [])
  return opener
}

/**
 * For a view that replaces the control that was just pressed. The view itself takes the focus, not a button in it:
 * pressing Enter twice must not place a bet.
 */
export function useFocusIfLost() {
  const view = useRef<HostInstance>(null)
  useEffect(() => takeLostFocus(view.current), [])
  return view
}

/**
 * Tab selects a field's text, so that typing replaces it. A field that changes its text on focus loses that selection.
 */
export function selectText(field: unknown): void {
  if (field instanceof HTMLInputElement) field.select()
}
