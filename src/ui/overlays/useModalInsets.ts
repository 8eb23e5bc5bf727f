import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { device } from '@/platform/device'

/** The safe area that a modal's content has to keep by itself. On Android the modal layer has done so already. */
export function useModalInsets(): { top: number; bottom: number } {
  const insets = useSafeAreaInsets()
  return device.isAndroid ? { top: 0, bottom: 0 } : insets
}

/** How far below the window's top edge a modal's content starts. */
export function useModalTop(): number {
  const { top } = useSafeAreaInsets()
  return device.isAndroid ? top : 0
}
