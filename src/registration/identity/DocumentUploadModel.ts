import dayjs from 'dayjs'
import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { Globals } from '@/base/Globals'
import { NoAnswerError, refusalOf } from '@/core/errors'
import { session } from '@/core/session'
import { dateFormat, dateText } from '@/forms/date/dateText'
import { FormStore, type ValidationOptions } from '@/forms/FormStore'
import { registrationApi } from '@/net/requests/registration'
import { pickFile, type PickedFile } from '@/platform/files'
import { showAlert } from '@/ui/overlays/showAlert'

const { Features, translate } = Globals

const maxFileSize = 5_242_880
/** Lets the page or modal leave first. */
const successAlertDelay = 500

interface DocumentUploadProps {
  onUploaded: () => void
}

export class DocumentUploadModel {
  readonly formStore = new FormStore()
  readonly today = dayjs().format(dateFormat())
  readonly latestExpiry = dayjs().add(50, 'year').format(dateFormat())
  uploadedFile: PickedFile | undefined = undefined
  uploadMsgError = ''
  loading = false

  constructor(private readonly props: DocumentUploadProps) {
    makeAutoObservable<this, 'props'>(this, { props: false, uploadedFile: observableRef }, { autoBind: true })
  }

  get hasProofId(): boolean {
    return !Features('account.hideDocType')
  }

  get hasExpiryDate(): boolean {
    return !Features('account.documentUpload.removeExpiryDate')
  }

  get validations(): Record<string, ValidationOptions> {
    const required = (message: string) => ({ required: true, error: { required: message } })
    return {
      proofType: required(translate('document_upload.error.specify_document_type')),
      proofId: required('Document type is required'),
      expiresOn: required(translate('document_upload.error.expiry_date')),
    }
  }

  /** A missing file doesn't disable the button: a press says what is missing. */
  get allowSubmit(): boolean {
    return this.formStore.formIsValid
  }

  async selectOneFile(): Promise<void> {
    const file = await pickFile(['image/*', 'application/pdf']).catch(() => undefined)
    if (!file) return
    runInAction(() => {
      const isTooLarge = file.size > maxFileSize
      this.uploadMsgError = isTooLarge ? translate('document_upload.error.file_dimension_exceeded') : ''
      if (!isTooLarge) this.uploadedFile = file
    })
  }

  async onSubmit(): Promise<void> {
    if (this.loading) return
    if (!this.uploadedFile) {
      this.uploadMsgError = translate('document_upload.error.select_file')
      return
    }
    this.loading = true
    const isCurrent = session.mark()
    try {
      await this.sendDocument(this.uploadedFile)
      if (!isCurrent()) return
      // The page stays mounted, and would offer the sent file again.
      runInAction(() => (this.uploadedFile = undefined))
      this.props.onUploaded()
      session.after(successAlertDelay, () =>
        showAlert('Success', translate('document_upload.confirm.upload'), [{ text: 'OK' }]),
      )
    } catch (error) {
      const fallback = translate(error instanceof NoAnswerError ? 'error.try_again' : 'document_upload.modal.error')
      if (isCurrent()) showAlert('Error', refusalOf(error).value || fallback, [{ text: 'OK' }])
    } finally {
      runInAction(() => (this.loading = false))
    }
  }

  private sendDocument(file: PickedFile) {
    const { textOf } = this.formStore
    const form = new FormData()
    file.appendTo(form, 'file')
    form.append('proofType', textOf('proofType'))
    form.append('proofId', textOf('proofId'))
    form.append('expiresOn', dateText(textOf('expiresOn'), 'DD/MM/YYYY') ?? '')
    form.append('userComments', textOf('userComments'))
    return registrationApi.uploadDocuments(form)
  }
}
