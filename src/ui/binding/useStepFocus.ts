import { useEffect, useRef, type RefObject } from 'react'
import type { HostInstance } from 'react-native'
import { moveFocus } from '@/platform/input/keyboardFocus'

/** For the heading of a form's steps: each next step moves the focus there, as the pressed button belonged to the last. */
export function useStepFocus(step: unknown): RefObject<HostInstance | null> {
  const heading = useRef<HostInstance>(null)
  const shownStep = useRef(step)
  useEffect(() => {
    if (shownStep.current !== step) moveFocus(heading.current)
    shownStep.current = step
  }, [step])
  return heading
}
