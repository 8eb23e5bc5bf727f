/*
 * Keeps one observable flag that says whether the upload modal is open.
 */
import { makeAutoObservable } from 'mobx'

export const kyc = makeAutoObservable(
  {
    isOpenUploadModal: false,
    // Sets the given state and does not flip it.
    toggleUploadModal(open: boolean): void {
      this.isOpenUploadModal = open
    },
  },
  {},
  { autoBind: true },
)
