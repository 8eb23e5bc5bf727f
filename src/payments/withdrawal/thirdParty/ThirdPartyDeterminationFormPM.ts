import dayjs from 'dayjs'
import { makeAutoObservable, runInAction } from 'mobx'
import { Globals } from '@/base/Globals'
import { is } from '@/core/wire/checks'
import { dateFormat } from '@/forms/date/dateText'
import type { FormStore } from '@/forms/FormStore'
import { registrationApi } from '@/net/requests/registration'
import type { Body, Id } from '@/net/serviceClient'
import { showResult } from '@/payments/outcome/notices'
import { pickFile, type PickedFile } from '@/platform/files'
import type { ThirdPartyDraft } from './ThirdPartyDraft'
import { thirdPartyDeterminationValidation } from './thirdPartyFields'

const { Features, translate } = Globals

const maxFileSize = 5_242_880

interface Props {
  draft: ThirdPartyDraft
  withdrawThirdPartyDetermination(answer: boolean, details: Body, documentId: Id): Promise<void>
}

const documentUploadError = (text: string) => showResult('Error', text)

export class ThirdPartyDeterminationFormPM {
  readonly validation = thirdPartyDeterminationValidation()
  readonly birthDates = {
    minDate: dayjs()
      .subtract(Features('registration.dob.maxAllowedAge') ?? 110, 'year')
      .format(dateFormat()),
    maxDate: dayjs().format(dateFormat()),
  }
  uploadMsgError = ''

  constructor(private readonly props: Props) {
    makeAutoObservable<this, 'props'>(this, { props: false, validation: false, birthDates: false }, { autoBind: true })
  }

  get formStore(): FormStore {
    return this.props.draft.formStore
  }

  get uploadedFile(): PickedFile | undefined {
    return this.props.draft.file
  }

  get loading(): boolean {
    return this.props.draft.isSending
  }

  async selectOneFile(): Promise<void> {
    const file = await pickFile(['image/*', 'application/pdf']).catch(() => undefined)
    if (!file) return
    if (file.size > maxFileSize) documentUploadError(translate('document_upload.error.file_dimension_exceeded'))
    else this.takeFile(file)
  }

  /** At every press, before the fields are checked. */
  onSubmit(): void {
    if (!this.uploadedFile) this.uploadMsgError = translate('document_upload.error.select_file')
  }

  async updateDetails(): Promise<void> {
    if (this.loading) return
    if (!this.uploadedFile) return documentUploadError(translate('document_upload.error.select_file'))
    this.props.draft.isSending = true
    const details = this.formStore.getFormValues
    const documentId = await this.upload(this.uploadedFile).catch(() => undefined)
    if (documentId !== undefined) await this.props.withdrawThirdPartyDetermination(true, details, documentId)
    else documentUploadError(translate('document_upload.error.parse_error'))
    runInAction(() => (this.props.draft.isSending = false))
  }

  private takeFile(file: PickedFile): void {
    this.props.draft.file = file
    this.uploadMsgError = ''
  }

  /** Resolves with the document's id, which is empty when the reply names none. */
  private async upload(file: PickedFile): Promise<Id | undefined> {
    const form = new FormData()
    file.appendTo(form, 'file')
    form.append('proofType', 'ID')
    form.append('proofId', 'Id')
    form.append('expiresOn', dayjs().add(50, 'year').format('DD/MM/YYYY'))
    form.append('userComments', this.formStore.textOf('fullname'))
    const reply = await registrationApi.uploadDocuments(form)
    if (!is.record(reply)) return undefined
    return is.id(reply.id) || is.text(reply.id) ? reply.id : ''
  }
}
