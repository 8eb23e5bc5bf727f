import { observer } from 'mobx-react-lite'
import { useEffect, type ComponentType } from 'react'
import { LazyScreen } from '@/app/router/LazyScreen'
import type { Screen } from '@/app/router/routes'
import { Globals } from '@/base/Globals'
import { ErrorBoundary } from '@/ui/feedback/ErrorBoundary'
import { showAlert } from '@/ui/overlays/showAlert'

export interface ModalRow {
  isOpen: () => boolean
  code: LazyScreen
}

/** A modal whose code comes when it first opens. From then on it is mounted, and decides by itself when it shows. */
export const lazyModal = (isOpen: () => boolean, load: () => Promise<ComponentType>): ModalRow => ({
  isOpen,
  code: new LazyScreen(load as () => Promise<Screen>),
})

const noParams = {}

export const LazyModal = observer(function LazyModal({ row }: { row: ModalRow }) {
  const { Screen, hasFailed, load } = row.code
  const isOpen = row.isOpen()
  useEffect(() => {
    if (isOpen) void load()
  }, [isOpen, load])
  useEffect(() => {
    // Read anew: an attempt made ahead may have failed, and the effect above has just begun the next one.
    if (isOpen && row.code.hasFailed)
      showAlert(Globals.translate('page.not_loaded'), Globals.translate('page.check_connection'), [
        { text: Globals.translate('forms.try_again'), onPress: () => void load() },
      ])
  }, [isOpen, hasFailed, load, row])
  if (!Screen) return null
  return (
    <ErrorBoundary>
      <Screen params={noParams} />
    </ErrorBoundary>
  )
})
