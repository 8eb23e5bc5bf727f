import { makeAutoObservable } from 'mobx'

/** The chat behind the floating bubble. It has a provider of its own, apart from the support chat's. */
class LiveChatStore {
  isOpen = false

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  toggle(isOpen: boolean): void {
    this.isOpen = isOpen
  }
}

export const liveChatStore = new LiveChatStore()
