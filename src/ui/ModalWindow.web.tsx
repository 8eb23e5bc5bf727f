import { useEffect, useEffectEvent, useState } from 'react'
import { Modal, StyleSheet, View } from 'react-native'
import { takeBackKey } from '../platform/backKey'
import { Column } from './Column'
import type { ModalWindowProps } from './ModalWindow'

/**
 * A window over the whole app. Escape and the browser's back ask it to close. It is mounted only while it shows:
 * the browser stacks modals in the order in which they were mounted, not opened.
 */
export function ModalWindow({ children, visible = true, transparent, ...props }: ModalWindowProps) {
  const [present, setPresent] = useState(visible)
  if (visible && !present) setPresent(true)
  const askToClose = useEffectEvent(() => {
    props.onRequestClose()
    return true
  })
  useEffect(() => (visible ? takeBackKey(() => askToClose()) : undefined), [visible])
  if (!present) return null
  return (
    <Modal {...props} transparent visible={visible} onDismiss={() => setPresent(false)}>
      <View style={[styles.window, !transparent && styles.black]}>
        <Column>{children}</Column>
      </View>
    </Modal>
  )
}

const styles = StyleSheet.create({
  window: { flex: 1 },
  black: { backgroundColor: 'black' },
})
