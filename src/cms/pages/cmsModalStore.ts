import { makeAutoObservable } from 'mobx'

/** The CMS page shown as a modal. */
class CmsModalStore {
  cmsRoute = ''
  showCMSModal = false

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  toggleCMSModal(route = ''): void {
    this.cmsRoute = route
    this.showCMSModal = !this.showCMSModal
  }
}

export const cmsModalStore = new CmsModalStore()
