import { useEffect, useRef, type ComponentRef, type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { addBackKeyHandler } from '@/platform/input/backKey'
import { moveFocus } from '@/platform/input/keyboardFocus'
import { useCloseOnLink } from '@/ui/overlays/useCloseOnLink'

export interface SlidePanelProps {
  onClose: () => void
  children: ReactNode
}

/**
 * Covers the whole app, which takes itself out of reach. A plain view, not a modal, so that the login and other modals
 * open above it; marked as one, it would hide them from VoiceOver.
 */
export function SlidePanel({ onClose, children }: SlidePanelProps) {
  useCloseOnLink(true, onClose)
  useEffect(
    () =>
      addBackKeyHandler(() => {
        onClose()
        return true
      }),
    [onClose],
  )
  const view = useRef<ComponentRef<typeof View>>(null)
  useEffect(() => moveFocus(view.current), [])
  return (
    <View ref={view} style={styles.panel}>
      {children}
    </View>
  )
}

const styles = StyleSheet.create({
  panel: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0, zIndex: 100_000, backgroundColor: 'black' },
})
