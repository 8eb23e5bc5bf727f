import { observer } from 'mobx-react-lite'
import { type ComponentType } from 'react'
import { ErrorBoundary } from '@/ui/feedback/ErrorBoundary'
import { lazyView, type LazyView } from '@/ui/lazy/lazyView'

export interface ModalRow {
  isOpen: () => boolean
  View: LazyView<object>
}

export const lazyModal = (
  isOpen: () => boolean,
  load: () => Promise<ComponentType>,
  cancel?: () => unknown,
): ModalRow => ({ isOpen, View: lazyView(load, { kind: 'modal', cancel }) })

/** Loads a modal when it first opens. It then stays mounted and decides by itself when it shows. */
export const LazyModal = observer(function LazyModal({ row: { isOpen, View } }: { row: ModalRow }) {
  return <ErrorBoundary>{(View.isLoaded() || isOpen()) && <View />}</ErrorBoundary>
})
