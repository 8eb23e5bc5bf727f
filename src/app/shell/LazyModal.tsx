import { observer } from 'mobx-react-lite'
import { type ComponentType } from 'react'
import { ErrorBoundary } from '@/ui/feedback/ErrorBoundary'
import { lazyView, type LazyView } from '@/ui/lazy/lazyView'
import type { CancelText } from '@/ui/lazy/showCodeMissing'

export interface ModalRow {
  isOpen: () => boolean
  View: LazyView<object>
}

export const lazyModal = (
  isOpen: () => boolean,
  load: () => Promise<ComponentType>,
  cancel?: () => unknown,
  cancelText?: CancelText,
): ModalRow => ({ isOpen, View: lazyView(load, { kind: 'modal', cancel, cancelText }) })

/** Loads a modal when it first opens. It then stays mounted and decides by itself when it shows. */
export const LazyModal = observer(function LazyModal({ row: { isOpen, View } }: { row: ModalRow }) {
  return <ErrorBoundary>{(View.isLoaded() || isOpen()) && <View />}</ErrorBoundary>
})
