import { makeAutoObservable, observableRef } from 'mobx'
import { FormStore } from '@/forms/FormStore'
import type { PickedFile } from '@/platform/files'

/** The form's entries. They outlive its view, which iOS unmounts while another modal covers it. */
export class ThirdPartyDraft {
  readonly formStore = new FormStore()
  file: PickedFile | undefined = undefined
  isSending = false

  constructor() {
    makeAutoObservable(this, { formStore: false, file: observableRef })
  }
}
