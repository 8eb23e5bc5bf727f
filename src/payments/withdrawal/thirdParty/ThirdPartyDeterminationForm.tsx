import { Globals } from '@/base/Globals'
import { FormDatePicker } from '@/forms/date/FormDatePicker'
import { RequiredMarker } from '@/forms/fields/FieldParts'
import { FormInput } from '@/forms/fields/FormInput'
import { Form } from '@/forms/Form'
import { FormButton } from '@/forms/FormButton'
import { FormView } from '@/forms/FormView'
import { paymentStyles } from '@/payments/parts/paymentStyles'
import { presenter } from '@/ui/binding/presenter'
import { FieldFrame } from '@/ui/controls/fields/FieldFrame'
import { FieldError } from '@/ui/controls/fields/TextField'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { ThirdPartyDeterminationFormPM } from './ThirdPartyDeterminationFormPM'
import { thirdPartyFields } from './thirdPartyFields'

const { translate } = Globals

/** The details and a document of the person on whose instructions the customer withdraws. */
export const ThirdPartyDeterminationForm = presenter(
  ThirdPartyDeterminationFormPM,
  function ThirdPartyDeterminationForm({ pm }) {
    const upload = translate('document_upload.upload_document')
    return (
      <Form formStore={pm.formStore} validation={pm.validation} onSubmit={pm.updateDetails}>
        <FormView withScroll responsible style={styles.form}>
          <ThemedView style={styles.document}>
            <ThemedText style={styles.label}>
              {upload}
              <RequiredMarker required />
            </ThemedText>
            <ThemedButton onPress={() => void pm.selectOneFile()}>
              <FieldFrame state={pm.uploadMsgError ? 'wrong' : 'idle'}>
                <ThemedEntypoIcon name="document" size={20} style={styles.icon} />
                <ThemedText numberOfLines={1} ellipsizeMode="middle" style={[paymentStyles.fill, styles.fileName]}>
                  {pm.uploadedFile?.name ?? upload}
                </ThemedText>
              </FieldFrame>
            </ThemedButton>
            {pm.uploadMsgError ? <FieldError text={pm.uploadMsgError} /> : null}
          </ThemedView>
          {thirdPartyFields().map(({ name, label, kind }) =>
            kind === 'date' ? (
              <FormDatePicker
                key={name}
                name={name}
                label={label}
                value={pm.formStore.textOf(name)}
                required
                {...pm.birthDates}
              />
            ) : (
              <FormInput
                key={name}
                name={name}
                label={label}
                value={pm.formStore.textOf(name)}
                required
                hidePhonePrefix
                autoCorrect={false}
                // The browser would offer the customer's own details.
                autoComplete="off"
                keyboardType={kind}
                autoCapitalize={kind ? 'none' : 'words'}
              />
            ),
          )}
          <FormButton title={translate('forms.submit')} loading={pm.loading} onClick={pm.onSubmit} />
        </FormView>
      </Form>
    )
  },
)

const styles = createStyle({
  form: { padding: 16, backgroundColor: '@accountDetailsFormBackground' },
  document: { marginBottom: 16 },
  label: { marginBottom: 6, fontSize: 12, lineHeight: 16, fontWeight: '600' },
  icon: { marginHorizontal: 12, color: '@goldText' },
  fileName: { paddingRight: 12, fontSize: 16 },
})
