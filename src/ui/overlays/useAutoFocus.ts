import { createContext, use, useEffect, useRef } from 'react'
import type { TextInputInstance } from 'react-native'
import { device } from '@/platform/device'

/** Whether the surrounding modal has shown. */
export const ModalShown = createContext(true)

/** The props of a field that is focused once its modal opens. Before it has shown, Android would open no keyboard. */
export function useAutoFocus(isWanted = true) {
  const ref = useRef<TextInputInstance>(null)
  const isShown = use(ModalShown)
  useEffect(() => {
    if (isWanted && device.isAndroid && isShown) ref.current?.focus()
  }, [isShown])
  return { ref, autoFocus: isWanted && !device.isAndroid }
}
