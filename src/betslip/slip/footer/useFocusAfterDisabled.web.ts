import { useEffect, useRef } from 'react'
import type { HostInstance } from 'react-native'

/** A browser takes the focus from a disabled button. This returns it afterwards, unless it has gone elsewhere. */
export function useFocusAfterDisabled(isDisabled: boolean) {
  const button = useRef<HostInstance>(null)
  const wasFocusedLast = useRef(false)
  useEffect(() => {
    const follow = ({ target }: FocusEvent) => (wasFocusedLast.current = target === (button.current as unknown))
    document.addEventListener('focusin', follow)
    return () => document.removeEventListener('focusin', follow)
  }, [])
  useEffect(() => {
    if (isDisabled || !wasFocusedLast.current || document.activeElement !== document.body) return
    const element = button.current as HTMLElement | null
    element?.focus({ preventScroll: true })
  }, [isDisabled])
  return button
}
