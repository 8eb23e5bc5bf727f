import { observer } from 'mobx-react-lite'
import { AppWideModals } from '@/ui/overlays/AppWideModals'
import { modalOrder, modalRegistry, type ModalName } from '@/ui/overlays/modalRegistry'
import { LazyModal, lazyModal, type ModalRow } from './LazyModal'

const rows = new Map<ModalName, ModalRow>()

/** Undefined until its feature has registered the modal. */
export function modalRow(name: ModalName): ModalRow | undefined {
  const modal = modalRegistry.get(name)
  if (modal && !rows.has(name)) rows.set(name, lazyModal(modal.isOpen, modal.load, modal.close, modal.closeText))
  return rows.get(name)
}

/** Mounted once, so that no screen needs its own copy of a modal. */
export const GlobalModalHost = observer(function GlobalModalHost() {
  const modals = modalOrder.map((name) => {
    const row = modalRow(name)
    return row && <LazyModal key={name} row={row} />
  })
  return <AppWideModals value>{modals}</AppWideModals>
})
