import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { ModalBase } from '@/ui/overlays/ModalBase'
import { eventSearchStore } from './eventSearchStore'
import { SearchView } from './SearchView'

/** The field is empty each time the modal opens. */
export const EventSearchModal = observer(function EventSearchModal() {
  const { showModal, toggleSearchModal } = eventSearchStore
  return (
    <ModalBase isOpen={showModal} title={Globals.translate('faq_help.search')} onClose={() => toggleSearchModal(false)}>
      {showModal && <SearchView />}
    </ModalBase>
  )
})
