/*
 * Draws the yes-or-no answers of a registration. SwitchKind lays the differences of a field's type
 * over the common props, and takes its position from the store. CommunicationConsent uses it for
 * the short form, and otherwise shows separate switches that write the consents straight to the
 * store. Links in the terms leave the registration before their page opens.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { openLink } from '@/base/webToAppRoute'
import { FormSwitch, type FormSwitchProps, type LabelPart } from '@/forms/fields/FormSwitch'
import { SwitchRow } from '@/forms/fields/SwitchRow'
import { registrationStore as store } from '@/registration/store/registrationStore'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { commonProps, type KindProps } from './fieldProps'
import type { RegistrationField } from './fieldTable'

const { Features, translate } = Globals

/**
 * Leaving comes first, so the modal's close handler finds the registration already closed and
 * neither reports an exit nor abandons it.
 */
export function leaveForPage(route: string): void {
  store.leave()
  openLink(route)
}

/**
 * The third paragraph has no handler: it is the plain text between the two links.
 */
function termsLabel(): LabelPart[] {
  const documents = [
    { text: translate('register.terms.para2'), onPress: () => leaveForPage(`/${Features('registration.termLink')}`) },
    { text: translate('register.terms.para3') },
    { text: translate('register.terms.para4'), onPress: () => leaveForPage(`/${Features('registration.dppLink')}`) },
  ]
  // The custom wording replaces the opening paragraph and drops the two closing ones, but keeps
  // both links.
  if (Features('registration.tAndCcustomText'))
    return [{ text: translate('register.terms_custom.accept') }, ...documents]
  return [
    { text: translate('register.terms.para1') },
    ...documents,
    { text: translate('register.terms.para5') },
    { text: translate('register.terms.para6') },
  ]
}

/** Where a switch differs from the plain one. `value` is its position until the customer moves it. */
const variants: Partial<Record<RegistrationField['type'], () => Partial<FormSwitchProps>>> = {
  't&c': () => ({
    label: termsLabel(),
    value: Features('registration.termsAccaptedByDefault'),
    plainLinks: Features('registration.useTCTextLink'),
  }),
  // Starts switched on. The two texts are joined into one plain label, without links.
  promoTerms: () => ({
    label: `${translate('register.terms2.para1')} ${translate('register.terms2.para2')}`,
    value: true,
  }),
  // Overrides whatever the store says about this field being required.
  strongAuthentication: () => ({ required: false }),
  additionalAcknowledgement: () => ({ hyperlink: Features('registration.additionalAckHyperlink') }),
  acceptNotPEP: () => ({ additionalText: true }),
}

export const SwitchKind = observer(function SwitchKind({ field }: KindProps) {
  // Each variant is a function, so its features and translations are read on render and not at
  // import. A type without one gets the common props alone.
  const variant = variants[field.type]?.()
  // The stored answer comes last and beats the variant's default. Only a missing answer falls
  // back, so promotion terms that were switched off stay off, although their default is true.
  return <FormSwitch {...commonProps(field)} {...variant} value={Boolean(store.fields[field.name] ?? variant?.value)} />
})

/** One box for all consents, or a switch for each: a box can't show those that an account has given. */
export const CommunicationConsent = observer(function CommunicationConsent(props: KindProps) {
  // An update gets the separate switches even when the short form is turned on.
  const isBox = Features('registration.communicationConsentShort') && !store.isUpdate
  return isBox ? <SwitchKind {...props} /> : <ConsentSwitches />
})

/** They live in the store alone, as there is nothing to validate. */
const ConsentSwitches = observer(function ConsentSwitches() {
  // Called without its store below, so it has to work detached from it.
  const { set } = store
  const { offerSms, offerEmail } = store.consents
  // The first switch has no state of its own. With SMS on and email off it shows as off, and
  // switching it on sets both. The labels double as React keys, so they must differ.
  const preferences = [
    {
      label: 'Accept all',
      value: offerSms && offerEmail,
      onValueChange: (isOn: boolean) => set({ offerSms: isOn, offerEmail: isOn }),
    },
    { label: 'SMS Marketing', value: offerSms, onValueChange: (isOn: boolean) => set({ offerSms: isOn }) },
    { label: 'Email Marketing', value: offerEmail, onValueChange: (isOn: boolean) => set({ offerEmail: isOn }) },
  ]
  return (
    <ThemedView style={styles.block}>
      <ThemedText style={styles.text}>
        Please let us know how you’d like to receive your exclusive free bets, free spins, odds boosts and insurance
      </ThemedText>
      {preferences.map((item) => (
        <SwitchRow key={item.label} item={item} />
      ))}
      <ThemedText style={styles.text}>This can be changed at any time in your settings.</ThemedText>
    </ThemedView>
  )
})

const styles = createStyle({
  block: { marginBottom: 16 },
  text: { paddingVertical: 10, fontSize: 14, lineHeight: 20, color: '@light2' },
})
