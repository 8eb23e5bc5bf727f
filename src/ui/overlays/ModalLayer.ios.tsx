import { observer } from 'mobx-react-lite'
import {
  createContext,
  use,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
  type ComponentRef,
} from 'react'
import { Animated, Keyboard, Modal, StyleSheet, useWindowDimensions, type View } from 'react-native'
import { moveFocus } from '@/platform/input/keyboardFocus'
import { AppWideModals } from './AppWideModals'
import { ModalBackdrop } from './ModalBackdrop'
import type { ModalLayerProps } from './ModalLayer'
import { modalStack, type StackedModal } from './ModalStack'
import { useCloseOnLink } from './useCloseOnLink'

const ParentModal = createContext<StackedModal | undefined>(undefined)

const slideTime = 300
/** Starts above the betslip, and grows with every opening. */
let highestZIndex = 200_000

/**
 * A modal over the whole app. iOS can't present two native modals side by side, so the app-wide ones are plain views,
 * which stack freely and keep their state when covered. One that is rendered inside a page or another modal is native,
 * and `ModalStack` says when.
 */
export function ModalLayer({ visible = true, outlastsLinks, backdrop, children, ...props }: ModalLayerProps) {
  useCloseOnLink(visible && !outlastsLinks, props.onRequestClose)
  const parent = use(ParentModal)
  const isNative = !use(AppWideModals) || parent !== undefined
  const [modal] = useState<StackedModal>({ isNative, parent })
  useLayoutEffect(() => {
    if (!visible) return undefined
    modalStack.open(modal)
    return () => modalStack.close(modal)
  }, [visible, modal])

  const Layer = isNative ? NativeLayer : ViewLayer
  return (
    <Layer {...props} modal={modal} visible={visible}>
      <ModalBackdrop backdrop={backdrop} onRequestClose={props.onRequestClose}>
        <ParentModal value={modal}>{children}</ParentModal>
      </ModalBackdrop>
    </Layer>
  )
}

type LayerProps = ModalLayerProps & { modal: StackedModal; visible: boolean }

const NativeLayer = observer(function NativeLayer({ modal, onShow, ...props }: LayerProps) {
  return (
    <Modal
      {...props}
      transparent
      visible={modalStack.isPresented(modal)}
      onShow={() => {
        modalStack.transitionEnded(modal)
        onShow?.()
      }}
      onDismiss={() => modalStack.transitionEnded(modal)}
    />
  )
})

const ViewLayer = observer(function ViewLayer({ modal, visible, animationType = 'none', ...props }: LayerProps) {
  const { height } = useWindowDimensions()
  const [progress] = useState(() => new Animated.Value(0))
  /** Set from the opening until the modal has slid out. */
  const [zIndex, setZIndex] = useState<number>()
  const arrived = useEffectEvent(() => (visible ? props.onShow?.() : setZIndex(undefined)))

  useLayoutEffect(() => {
    if (visible) setZIndex(++highestZIndex)
    // As with a native modal, the keyboard of a field beneath goes away.
    if (visible) Keyboard.dismiss()
  }, [visible])
  const view = useRef<ComponentRef<typeof View>>(null)
  useEffect(() => {
    if (visible) moveFocus(view.current)
  }, [visible, zIndex])
  useEffect(() => {
    const duration = animationType === 'none' ? 0 : slideTime
    const move = Animated.timing(progress, { toValue: Number(visible), duration, useNativeDriver: true })
    move.start(({ finished }) => finished && arrived())
    return move.stop
  }, [visible, animationType, progress])

  if (zIndex === undefined) return null
  const translateY = progress.interpolate({ inputRange: [0, 1], outputRange: [height, 0] })
  const motion = { none: {}, fade: { opacity: progress }, slide: { transform: [{ translateY }] } }[animationType]
  return (
    <Animated.View
      ref={view}
      accessibilityLabel={props.accessibilityLabel}
      accessibilityViewIsModal={modalStack.topView === modal}
      onAccessibilityEscape={props.onRequestClose}
      style={[StyleSheet.absoluteFill, { zIndex, pointerEvents: visible ? 'auto' : 'none' }, motion]}
    >
      {props.children}
    </Animated.View>
  )
})
