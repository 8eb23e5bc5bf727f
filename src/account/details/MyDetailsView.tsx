import { observer } from 'mobx-react-lite'
import { OddsFormatSelect } from '@/account/settings/OddsFormatSelect'
import { LabelledValue } from '@/account/shared/LabelledValue'
import { Globals } from '@/base/Globals'
import { FormDatePicker } from '@/forms/date/FormDatePicker'
import { FieldDisclaimer } from '@/forms/fields/FieldParts'
import { FormInput } from '@/forms/fields/FormInput'
import { FormSelection } from '@/forms/fields/FormSelection'
import { SwitchRow } from '@/forms/fields/SwitchRow'
import { Form } from '@/forms/Form'
import { FormButton } from '@/forms/FormButton'
import { responsibleGamingMessage } from '@/forms/formSlots'
import { biometricStore } from '@/session/login/biometricStore'
import { loginStore } from '@/session/login/loginStore'
import { presenter } from '@/ui/binding/presenter'
import { Button } from '@/ui/controls/Button'
import { CheckboxWithLabel } from '@/ui/controls/CheckboxWithLabel'
import { TextLink } from '@/ui/controls/TextLink'
import { LoadState } from '@/ui/feedback/LoadState'
import { AccountPage } from '@/ui/layout/AccountPage'
import { SectionTitle } from '@/ui/layout/SectionTitle'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { contactFields, personalFields, type DetailsField } from './detailsFields'
import { MyDetailsPM } from './MyDetailsPM'

type WithModel = { pm: MyDetailsPM }

export const MyDetailsView = presenter(MyDetailsPM, function MyDetailsView({ pm }) {
  const fields = (table: readonly DetailsField[]) =>
    table.filter((field) => pm.isShown(field)).map((field) => <Field key={field.name} pm={pm} field={field} />)
  const button = pm.record.value && pm.showUpdateButton && (
    <FormButton
      title={Globals.translate('forms.update_account_details')}
      formStore={pm.formStore}
      onSubmit={pm.updateDetails}
      disabled={!pm.canSave}
      loading={pm.loading}
    />
  )
  return (
    <AccountPage title="header.overview.my_details" footer={button}>
      <AccountInfoBlock pm={pm} />
      <LoadState of={pm.record} errorTitle={Globals.translate('details.not_loaded')}>
        {() => (
          <Form formStore={pm.formStore}>
            <SectionTitle style={styles.title}>{Globals.translate('header.user_menu.personal_details')}</SectionTitle>
            <ChangeByEmailNote />
            {fields(personalFields)}
            <SectionTitle style={styles.title}>{Globals.translate('header.user_menu.contact_details')}</SectionTitle>
            {fields(contactFields)}
            {pm.isReview && <ReviewCheckboxes pm={pm} />}
            <HelpNotes />
          </Form>
        )}
      </LoadState>
    </AccountPage>
  )
})

/** Its controls don't wait for the record, whose values keep their place. */
const AccountInfoBlock = observer(function AccountInfoBlock({ pm }: WithModel) {
  const { username, currency } = pm.record.value ?? {}
  return (
    <ThemedView style={styles.block}>
      <SectionTitle style={styles.firstTitle}>{Globals.translate('header.overview.account_details')}</SectionTitle>
      <ThemedView>
        <LabelledValue label={Globals.translate('forms.username')} value={username ?? ''} />
        <LabelledValue label={Globals.translate('register.currency')} value={String(currency ?? '')} />
      </ThemedView>
      {Globals.Features('oddsSelector') && <OddsFormatSelect label={Globals.translate('header.odds_format')} />}
      {/* The second layout of the account page doesn't lead to it. */}
      {(Globals.Features('account.detailsView.displayChangePassword') || Globals.Features('account.layout.v2')) && (
        <Button kind="second" label={Globals.translate('change_password.submit.label')} onPress={pm.onChangePassword} />
      )}
    </ThemedView>
  )
})

const Field = observer(function Field({ pm, field }: WithModel & { field: DetailsField }) {
  const { name, kind } = field
  const isOneLine = name === 'street' && Globals.Features('registration.line1Only')
  const label = Globals.translate(isOneLine ? 'forms.house_number' : field.label)
  if (kind === 'biometric') {
    const onValueChange = (isOn: boolean) => void biometricStore.setOnlyKeychainPreference(isOn)
    return <SwitchRow item={{ label, value: biometricStore.enabledKeychain, onValueChange }} />
  }

  const isEditable = pm.isEditable(field)
  const props = {
    name,
    label,
    value: pm.textOf(name),
    disabled: !isEditable,
    // A locked field can't be corrected, so it must not block the save.
    validationOptions: isEditable ? pm.validations[name] : undefined,
    onChange: (text: string) => pm.edit(name, text),
  }
  if (kind === 'date') return <FormDatePicker {...props} />
  const items = kind === 'selection' ? pm.itemsOf(name) : []
  // A stored value that the list lacks still shows, as the placeholder.
  if (items.length) return <FormSelection {...props} items={items} placeholder={props.value || label} />
  return <FormInput {...props} keyboardType={keyboardOf(field, pm.textOf('country'))} />
})

function keyboardOf({ name, kind }: DetailsField, country: string) {
  if (kind === 'phone') return 'phone-pad'
  if (name === 'email') return 'email-address'
  return name === 'postCode' && country === 'US' ? 'numeric' : undefined
}

const ChangeByEmailNote = observer(function ChangeByEmailNote() {
  if (!Globals.Features('account.detailsView.emailForNameOrEmailChange') || loginStore.accountDetailsUpdateRequired)
    return null
  const email = Globals.Features('customerEmail') ?? ''
  return (
    <ThemedView style={styles.block}>
      <FieldDisclaimer translationTerm={Globals.translate('details.change_email_or_name', '', { email })} />
    </ThemedView>
  )
})

const ReviewCheckboxes = observer(function ReviewCheckboxes({ pm }: WithModel) {
  return (
    <>
      <CheckboxWithLabel
        lightText
        checkboxAlignTop
        label={Globals.translate('register.acceptNotPEPAccepted')}
        additionalText={Globals.translate('register.acceptNotPEPAcceptedAsterisk')}
        check={pm.notPEPAccepted}
        onPress={pm.toggleNotPEPAccepted}
      />
      <CheckboxWithLabel
        lightText
        checkboxAlignTop
        label={Globals.translate('account.my_details.user_details_update_confirmation')}
        check={pm.userConfirmedDetailsUpdate}
        onPress={pm.toggleConfirmation}
      />
    </>
  )
})

const HelpNotes = observer(function HelpNotes() {
  const site = Globals.translate('personalDetails.connexUrl')
  const hasMessage = Globals.Features('responsibleGaming.details') || Globals.Features('responsibleGaming.myDetails')
  return (
    <>
      {hasMessage ? responsibleGamingMessage() : null}
      {Globals.Features('account.personalDetails.connex') && (
        <ThemedText style={styles.note}>
          {Globals.translate('personalDetails.connexText1')}{' '}
          <TextLink to={`https://${site}`} style={styles.link}>
            {site}
          </TextLink>
        </ThemedText>
      )}
    </>
  )
})

const styles = createStyle({
  block: { marginBottom: 16, gap: 12 },
  firstTitle: { marginHorizontal: 0, marginTop: 0, marginBottom: 0 },
  title: { marginHorizontal: 0, marginBottom: 12 },
  note: { fontSize: 12, lineHeight: 16, color: '@light2' },
  link: { textDecorationLine: 'underline', color: '@goldText' },
})
