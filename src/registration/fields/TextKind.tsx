/*
 * Draws the registration fields that are typed, and the address lookups that may stand above a
 * field. Typed text is cleaned according to the field's type or name and written to the
 * registration store, whose value then feeds the input again. A password takes that path only when
 * a flow will need it later; otherwise the input gets no value from the store. Feature settings
 * decide which fields have a note and which lookups appear.
 */
import { observer } from 'mobx-react-lite'
import { Platform, type TextInputProps } from 'react-native'
import { Globals } from '@/base/Globals'
import { FormInput } from '@/forms/fields/FormInput'
import { registrationStore } from '@/registration/store/registrationStore'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { Variables } from '@/ui/theme/Variables'
import { AddressAutocompleteField, GbgAddressSearchField } from './address/AddressSearchFields'
import { commonProps, formCountry, storedText, type KindProps } from './fieldProps'
import type { RegistrationField } from './fieldTable'

const { Features } = Globals

/**
 * The first match wins, so a phone field keeps the phone pad whatever its countries say. A record
 * without numericKeyboardCountries falls through to the default keyboard.
 */
function keyboardOf({ name, type, numericKeyboardCountries }: RegistrationField): TextInputProps['keyboardType'] {
  if (type === 'phone' || name === 'phoneNumber') return 'phone-pad'
  if (name === 'email') return 'email-address'
  return numericKeyboardCountries?.includes(formCountry()) ? 'numeric' : 'default'
}

/**
 * A numeric field keeps digits only, so "12a-3" becomes "123". A phoneNumber loses spaces,
 * brackets, dots and hyphens but keeps a leading plus: "+1 (501) 555" becomes "+1501555". Other
 * text passes unchanged.
 */
function cleaned({ name, type }: RegistrationField, text: string): string {
  if (type === 'numeric') return text.replace(/\D/g, '')
  // Autofill and pasting give "(501) 555-0142".
  return name === 'phoneNumber' ? text.replace(/[\s().-]/g, '') : text
}

/**
 * Browsers and native platforms use different autofill names for a city. The cast is there because
 * the conditional's result is not checked against the prop's own list of names.
 */
const cityHint = (
  Platform.OS === 'web' ? 'address-level2' : 'postal-address-locality'
) as TextInputProps['autoComplete']

/** Only flows that unmount the password field need a copy of the password. */
const keepsPassword = () => Features('registration.confirmPage') || Features('registration.stepperRegistration')

export const TextKind = observer(function TextKind({ field, form }: KindProps) {
  const { name, type } = field
  const isStored = type !== 'password' || keepsPassword()
  // A name in disclaimerFields gets a disclaimer drawn by renderNote. A name that is only in
  // fieldsWithDisclaimer gets one too, but with renderDisclaimer left undefined.
  const hasNote = Features('registration.disclaimerFields').includes(name)
  const onChange = (text: string) => {
    const value = cleaned(field, text)
    // A dropped character leaves the store's value as it was, so no render would correct the form.
    if (value !== text) form.setField(name, value)
    // The store receives the cleaned text, never the raw text, so whatever reads the field later
    // sees the same value as the form.
    if (isStored) registrationStore.setFields({ [name]: value })
  }
  return (
    <FormInput
      {...commonProps(field)}
      value={isStored ? (storedText(name) ?? '') : undefined}
      onChange={onChange}
      password={type === 'password'}
      passwordStrengthMeter={name === 'password'}
      allowSpaces={field.allowSpaces}
      keyboardType={keyboardOf(field)}
      autoCapitalize={type === 'bonusCode' ? 'characters' : 'none'}
      autoComplete={name === 'city' ? cityHint : undefined}
      textContentType={field.textContentType}
      hasDisclaimer={hasNote || Features('registration.fieldsWithDisclaimer').includes(name)}
      renderDisclaimer={hasNote ? renderNote : undefined}
    />
  )
})

/**
 * The theme's styles come second in each array, so they override the base styles where both set
 * the same property.
 */
function renderNote(text: string) {
  const { disclaimer, disclaimerIcon, disclaimerText } = Variables.RegistrationFields
  return (
    <ThemedView style={[styles.disclaimer, disclaimer]}>
      {Features('registration.useIconForDisclaimer') && (
        <ThemedEntypoIcon name="info-with-circle" size={24} style={[styles.icon, disclaimerIcon]} />
      )}
      <ThemedText style={[styles.disclaimerText, disclaimerText]}>{text}</ThemedText>
    </ThemedView>
  )
}

/** The lookups that the brand puts above this field. */
export const AddressLookups = observer(function AddressLookups({ field, isFirstAddressIndex }: KindProps) {
  // The setting is compared with one field's name, so this lookup has a single place, and does not
  // appear when that field is not displayed. It is independent of the other lookup: both can stand
  // above the same field.
  const hasLookup =
    Features('registration.addressAutocomplete.enabled') &&
    Features('registration.addressAutocomplete.displayAboveField') === field.name
  return (
    <>
      {isFirstAddressIndex && Features('registration.enableAutoCompleteAddress') && <AddressAutocompleteField />}
      {hasLookup && <GbgAddressSearchField />}
    </>
  )
})

const styles = createStyle({
  disclaimer: { marginTop: 6, gap: 8, borderRadius: 6, borderColor: '@registerViewTermsLinkColor' },
  icon: { color: '@goldText' },
  disclaimerText: { fontSize: 12, lineHeight: 16, color: '@light2' },
})
