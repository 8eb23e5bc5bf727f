import type { LegendListRef } from '@legendapp/list/react-native'
import { makeAutoObservable } from 'mobx'

/** The CMS page shown as a modal, and the list of the page below it. */
class CmsModalStore {
  cmsRoute = ''
  showCMSModal = false
  /** The most recently mounted page list, for scrolling to the top. */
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
