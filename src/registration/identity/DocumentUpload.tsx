import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { core } from '@/core'
import { FormDatePicker } from '@/forms/date/FormDatePicker'
import { FormInput } from '@/forms/fields/FormInput'
import { FormSelection } from '@/forms/fields/FormSelection'
import { Form } from '@/forms/Form'
import { FormButton } from '@/forms/FormButton'
import { FormView } from '@/forms/FormView'
import { presenter } from '@/ui/binding/presenter'
import { FieldError } from '@/ui/controls/fields/TextField'
import { AccountPage } from '@/ui/layout/AccountPage'
import { ModalBase } from '@/ui/overlays/ModalBase'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { DocumentUploadModel } from './DocumentUploadModel'

const { Features, translate } = Globals

const proofTypes = [
  ['ID', 'document_upload.proof_of_id'],
  ['ADDRESS', 'document_upload.proof_of_address'],
  ['OTHERS', 'document_upload.others'],
] as const

const DocumentUploadForm = presenter(DocumentUploadModel, function DocumentUploadForm({ pm }) {
  const fileName = pm.uploadedFile?.name ?? translate('document_upload.upload_document')
  return (
    <Form formStore={pm.formStore} validation={pm.validations} onSubmit={pm.onSubmit}>
      <FormView withScroll style={styles.form}>
        <ThemedView style={styles.pickerRow}>
          <ThemedButton onPress={() => void pm.selectOneFile()} style={styles.picker}>
            <ThemedEntypoIcon name={pm.uploadedFile ? 'document' : 'id-card'} size={32} style={styles.icon} />
            <ThemedText numberOfLines={1} ellipsizeMode="middle" style={styles.fileName}>
              {fileName}
            </ThemedText>
            <ThemedText style={styles.hint}>{translate('document_upload.hint')}</ThemedText>
          </ThemedButton>
          {pm.uploadMsgError ? <FieldError text={pm.uploadMsgError} /> : null}
        </ThemedView>
        <FormSelection
          name="proofType"
          label={translate('document_upload.proof_type.label')}
          items={proofTypes.map(([value, label]) => ({ value, label: translate(label) }))}
          value="ID"
          required
        />
        {pm.hasProofId && <FormInput name="proofId" label={translate('document_upload.proof_id.label')} required />}
        {pm.hasExpiryDate && (
          <FormDatePicker
            name="expiresOn"
            label={translate('document_upload.expires_on.label')}
            value={pm.today}
            minDate={pm.today}
            maxDate={pm.latestExpiry}
            required
          />
        )}
        {!Features('account.documentUpload.removeAdditionalNotes') && (
          <FormInput name="userComments" label={translate('document_upload.additional_notes.label')} />
        )}
        <FormButton
          title={translate('document_upload.submit_and_finish')}
          disabled={!pm.allowSubmit}
          loading={pm.loading}
        />
      </FormView>
    </Form>
  )
})

const openOverview = () => Globals.navigate('ACCOUNT_OVERVIEW')

export const AccountVerificationScreen = () => (
  <AccountPage kind="bare" title="header.overview.account_verification">
    <DocumentUploadForm onUploaded={openOverview} />
  </AccountPage>
)

const close = () => core.kyc.toggleUploadModal(false)

/** Opens when a bet is refused for a missing or expired document. */
export const DocumentUploadModal = observer(() => (
  <ModalBase isOpen={core.kyc.isOpenUploadModal} title={translate('document_upload.upload_document')} onClose={close}>
    <DocumentUploadForm onUploaded={close} />
  </ModalBase>
))

const styles = createStyle({
  form: { padding: 16 },
  pickerRow: { marginBottom: 16 },
  picker: {
    alignItems: 'center',
    gap: 6,
    padding: 20,
    borderRadius: 6,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: '@dark7',
    backgroundColor: '@dark1',
  },
  icon: { color: '@goldText' },
  fileName: { maxWidth: '100%', fontSize: 16, lineHeight: 20, fontWeight: '600' },
  hint: { fontSize: 12, lineHeight: 16, color: '@light2' },
})
