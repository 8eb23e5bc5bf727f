import { observer } from 'mobx-react-lite'
import { useRef, type ComponentType } from 'react'
import { ErrorBoundary } from '@/ui/feedback/ErrorBoundary'
import { lazyView, type LazyView } from '@/ui/lazy/lazyView'

export interface ModalRow {
  isOpen: () => boolean
  View: LazyView<object>
}

export const lazyModal = (isOpen: () => boolean, load: () => Promise<ComponentType>): ModalRow => ({
  isOpen,
  View: lazyView(load, { kind: 'modal' }),
})

/** Mounts a modal when it first opens. It then stays mounted and decides by itself when it shows. */
export const LazyModal = observer(function LazyModal({ row }: { row: ModalRow }) {
  const wasOpen = useRef(false)
  wasOpen.current ||= row.isOpen()
  return <ErrorBoundary>{wasOpen.current && <row.View />}</ErrorBoundary>
})
