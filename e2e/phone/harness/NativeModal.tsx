import { createContext, createElement, use, useEffect, useEffectEvent, useState } from 'react'
import { Platform, type ModalProps } from 'react-native'

const isIos = Platform.OS === 'ios'
/** Duration of a slide in or out on iOS. */
const transitionTime = 100

/** A view controller on iOS, a window on Android. */
class Presenter {
  private presented: Presenter | undefined
  private isMoving = false

  constructor(private name: string) {}

  /** The result dismisses the modal. */
  present(modal: Presenter, onShow: () => void, onDismiss: () => void): (() => void) | undefined {
    const obstacle = this.presented ?? (this.isMoving ? this : undefined)
    if (isIos && obstacle) {
      console.error(
        `iOS can't present "${modal.name}": "${obstacle.name}" is ${obstacle.isMoving ? 'sliding' : 'shown'}`,
      )
      return undefined
    }
    presentedModals.push(modal)
    this.presented = modal
    modal.isMoving = true
    const sliding = setTimeout(() => {
      modal.isMoving = false
      onShow()
    }, transitionTime)
    return () => {
      clearTimeout(sliding)
      presentedModals.splice(presentedModals.indexOf(modal), 1)
      if (!isIos) return
      modal.isMoving = true
      setTimeout(() => {
        this.presented = undefined
        onDismiss()
      }, transitionTime)
    }
  }
}

const PresenterContext = createContext(new Presenter('the app'))

/** The system's modals that are on the screen, the topmost last. */
export const presentedModals: Presenter[] = []

/**
 * Stands in for React Native's `Modal`, and keeps the rule of iOS: a view controller presents one other at a time, and
 * none while either of them slides. A device shows nothing in that case; here the journey fails.
 */
export default function NativeModal({ visible = true, onShow, onDismiss, children, ...props }: ModalProps) {
  const parent = use(PresenterContext)
  const [self] = useState(() => new Presenter(props.accessibilityLabel ?? 'a modal without a label'))
  const [isRendered, setIsRendered] = useState(visible)
  if (visible && !isRendered) setIsRendered(true)
  const shown = useEffectEvent(() => onShow?.(undefined as never))
  const dismissed = useEffectEvent(() => {
    setIsRendered(false)
    onDismiss?.()
  })

  const present = useEffectEvent(() => parent.present(self, shown, dismissed))
  useEffect(() => (visible ? present() : undefined), [visible])

  if (!(isIos ? isRendered : visible)) return null
  return createElement(
    'Modal',
    { ...props, presenter: self },
    <PresenterContext value={self}>{children}</PresenterContext>,
  )
}
