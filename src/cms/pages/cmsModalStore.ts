import type { LegendListRef } from '@legendapp/list/react-native'
import { makeAutoObservable } from 'mobx'

/** The content page that any room can show over the shown one, and the list of the page below it. */
class CmsModalStore {
  cmsRoute = ''
  showCMSModal = false
  /** The page's list that was mounted last, to bring it back to its top. */
  readonly scrollRef: { current: LegendListRef | null } = { current: null }

  constructor() {
    makeAutoObservable(this, { scrollRef: false }, { autoBind: true })
  }

  toggleCMSModal(route = ''): void {
    this.cmsRoute = route
    this.showCMSModal = !this.showCMSModal
  }
}

export const cmsModalStore = new CmsModalStore()
