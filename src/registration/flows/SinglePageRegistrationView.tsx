/*
 * Renders the registration as one long page, with a confirm page after it if the brand wants one.
 * The showConfirmationView flag in registrationStore decides which of the two is seen.
 * RegistrationModel raises it when Continue is pressed on a valid form, and lowers it when the
 * server refuses one of the form's fields. Both pages share one model and end in its onSubmit. The
 * errors go from the model to the surrounding Form.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { ResponsibleGamingMessage } from '@/cms/footer/Footer'
import { Form } from '@/forms/Form'
import { FormButton } from '@/forms/FormButton'
import { FormView } from '@/forms/FormView'
import { RegistrationFields } from '@/registration/fields/RegistrationFieldRenderer'
import { RegistrationVerbiage } from '@/registration/fields/RegistrationVerbiage'
import { registrationStore } from '@/registration/store/registrationStore'
import { presenter } from '@/ui/binding/presenter'
import { Button } from '@/ui/controls/Button'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { ButtonBar, FormHeading, Note, RegistrationFooter } from './flowParts'
import { RegistrationModel } from './RegistrationModel'
import { registrationViewStyles as shared } from './registrationViewStyles'

const { Features, translate } = Globals

// The form wraps both pages, so that a refusal on the confirm page reaches the fields when they come back.
export const SinglePageRegistrationView = presenter(RegistrationModel, function SinglePageRegistrationView({ pm }) {
  // Only the inside of the form is exchanged. The form store, the validation and the server's
  // errors stay with the outer element, whichever page is shown.
  return (
    <Form formStore={pm.formStore} validation={pm.validation} apiErrors={pm.registrationErrors}>
      {registrationStore.showConfirmationView ? <RegistrationConfirmView pm={pm} /> : <Entries pm={pm} />}
    </Form>
  )
})

/**
 * An observer of its own, so that it follows the model's fields and busy state, which are read
 * here and not in the parent. With a confirm page the button only leads on to it and shows no
 * loading state, because no request is sent; without one the button submits directly.
 */
const Entries = observer(function Entries({ pm }: { pm: RegistrationModel }) {
  // Governs both blocks at the end of the form, each of which also needs its own switch.
  const hasFooter = Features('footer.links.enabled')
  return (
    <>
      <FormView withScroll style={shared.form}>
        <FormHeading style={shared.heading}>
          {translate(
            Features('registration.customTitle')
              ? 'registration.header.information_text'
              : 'header.overview.my_account',
          )}
        </FormHeading>
        <RegistrationFields fields={pm.fields} form={pm.formStore} withAddressSearch />
        <Note text={Features('registration.bottomText') && translate('register.bottomtext')} />
        <RegistrationVerbiage />
        {hasFooter && Features('responsibleGaming.registration') && <ResponsibleGamingMessage />}
        {hasFooter && Features('registration.footerEnabled') && <RegistrationFooter />}
      </FormView>
      <ButtonBar>
        {Features('registration.confirmPage') ? (
          <FormButton title={translate('register.confirm.continue')} onSubmit={pm.onContinue} />
        ) : (
          <FormButton title={translate('forms.submit')} loading={pm.isBusy} onSubmit={pm.onSubmit} />
        )}
      </ButtonBar>
    </>
  )
})

/**
 * Shows the entries read-only. The label is the key of a row, so two listed fields must not share
 * one. Editing is blocked while a request runs, so the customer can't change entries that are
 * already with the server. Going back only lowers the flag in the store and leaves the entries as
 * they are.
 */
const RegistrationConfirmView = observer(function RegistrationConfirmView({ pm }: { pm: RegistrationModel }) {
  return (
    <>
      <FormView withScroll style={shared.form}>
        <FormHeading style={shared.heading}>{translate('register.confirm.confirmtext')}</FormHeading>
        {pm.registrationFields.map(({ label, value }, index) => (
          <ThemedView key={label} style={[styles.row, index > 0 && styles.separated]}>
            <ThemedText style={styles.label}>{label}</ThemedText>
            <ThemedText style={styles.value}>{value}</ThemedText>
          </ThemedView>
        ))}
      </FormView>
      <ButtonBar>
        <Button
          label={translate('register.confirm.createmyaccount')}
          busy={pm.isBusy}
          onPress={() => void pm.onSubmit()}
        />
        <Button
          kind="second"
          label={translate('register.confirm.editmyinfo')}
          disabled={pm.isBusy}
          onPress={() => registrationStore.toggleConfirmationView(false)}
        />
      </ButtonBar>
    </>
  )
})

/**
 * The value takes the width that the label leaves and is aligned to the right, so a long entry
 * wraps instead of pushing the label away.
 */
const styles = createStyle({
  row: { paddingVertical: 12, flexDirection: 'row', justifyContent: 'space-between', gap: 16 },
  separated: { borderTopWidth: 1, borderColor: '@dark4' },
  label: { fontSize: 14, lineHeight: 20, color: '@light2' },
  value: { flex: 1, fontSize: 14, lineHeight: 20, fontWeight: '700', textAlign: 'right' },
})
