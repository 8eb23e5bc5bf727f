import { makeAutoObservable } from 'mobx'

/** The CMS page shown as a modal. */
class CmsModalStore {
  cmsRoute = ''
  showCMSModal = false

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  /** Without a route it only closes: a followed link asks for that twice. */
  toggleCMSModal(route = ''): void {
    this.cmsRoute = route
    this.showCMSModal = Boolean(route) && !this.showCMSModal
  }
}

export const cmsModalStore = new CmsModalStore()
