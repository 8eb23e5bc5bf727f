import dayjs from 'dayjs'
import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { Globals } from '@/base/Globals'
import { isId, isRecord, isText } from '@/core/wire/checks'
import { dateFormat } from '@/forms/date/dateText'
import { FormStore } from '@/forms/FormStore'
import { registrationApi } from '@/net/requests/registration'
import type { Body, Id } from '@/net/serviceClient'
import { showResult } from '@/payments/outcome/notices'
import { pickFile, type PickedFile } from '@/platform/files'
import { thirdPartyDeterminationValidation } from './thirdPartyFields'

const { Features, translate } = Globals

const maxFileSize = 5_242_880

interface Props {
  withdrawThirdPartyDetermination(answer: boolean, details: Body, documentId: Id): Promise<void>
}

const documentUploadError = (text: string) => showResult('Error', text)

export class ThirdPartyDeterminationFormPM {
  readonly formStore = new FormStore()
  readonly validation = thirdPartyDeterminationValidation()
  readonly birthDates = {
    minDate: dayjs()
      .subtract(Features('registration.dob.maxAllowedAge') ?? 110, 'year')
      .format(dateFormat()),
    maxDate: dayjs().format(dateFormat()),
  }
  uploadedFile: PickedFile | undefined = undefined
  uploadMsgError = ''
  loading = false

  constructor(private readonly props: Props) {
    makeAutoObservable<this, 'props'>(
      this,
      { props: false, validation: false, birthDates: false, uploadedFile: observableRef },
      { autoBind: true },
    )
  }

  async selectOneFile(): Promise<void> {
    const file = await pickFile(['image/*', 'application/pdf']).catch(() => undefined)
    if (!file) return
    if (file.size > maxFileSize) documentUploadError(translate('document_upload.error.file_dimension_exceeded'))
    else runInAction(() => Object.assign(this, { uploadedFile: file, uploadMsgError: '' }))
  }

  /** At every press, before the fields are checked. */
  onSubmit(): void {
    if (!this.uploadedFile) this.uploadMsgError = translate('document_upload.error.select_file')
  }

  async updateDetails(): Promise<void> {
    if (this.loading) return
    if (!this.uploadedFile) return documentUploadError(translate('document_upload.error.select_file'))
    this.loading = true
    const details = this.formStore.getFormValues
    const documentId = await this.upload(this.uploadedFile).catch(() => undefined)
    if (documentId !== undefined) await this.props.withdrawThirdPartyDetermination(true, details, documentId)
    else documentUploadError(translate('document_upload.error.parse_error'))
    runInAction(() => (this.loading = false))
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
    if (!isRecord(reply)) return undefined
    return isId(reply.id) || isText(reply.id) ? reply.id : ''
  }
}
