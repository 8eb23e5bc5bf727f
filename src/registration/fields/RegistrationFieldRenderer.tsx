/*
 * Turns a list of registration field records into form controls. Records that the store reports as
 * displayed keep their order, and each one's type picks its component from a single table. The
 * list component also settles the layout: above which field the address search goes, and whether a
 * state and a postCode share a row.
 */
import { observer } from 'mobx-react-lite'
import type { ComponentType } from 'react'
import type { FormStore } from '@/forms/FormStore'
import { registrationStore } from '@/registration/store/registrationStore'
import { useIsNarrow } from '@/ui/layout/useIsNarrow'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import {
  CountryKind,
  CurrencyKind,
  DateKind,
  GamingPreferenceKind,
  GenderKind,
  LanguageKind,
  NationalityKind,
  OfferCodeKind,
  SecurityKind,
  StateKind,
} from './choiceKinds'
import { LimitAmountField, LimitPeriodField, OccupationFields } from './dependentKinds'
import type { KindProps } from './fieldProps'
import type { RegistrationField } from './fieldTable'
import { CommunicationConsent, SwitchKind } from './switchKinds'
import { AddressLookups, TextKind } from './TextKind'

/**
 * The lookup goes by type, not by name, so fields of one type differ only in the record they pass
 * on. As a Record over the type union, the table needs an entry for a newly added type before it
 * compiles.
 */
const components: Record<RegistrationField['type'], ComponentType<KindProps>> = {
  text: TextKind,
  password: TextKind,
  numeric: TextKind,
  phone: TextKind,
  bonusCode: TextKind,
  date: DateKind,
  gender: GenderKind,
  gamingTypePreference: GamingPreferenceKind,
  currency: CurrencyKind,
  country: CountryKind,
  state: StateKind,
  nationality: NationalityKind,
  preferredLanguage: LanguageKind,
  registrationOfferCode: OfferCodeKind,
  security: SecurityKind,
  occupation: OccupationFields,
  maxDepositLimitPeriod: LimitPeriodField,
  maxLossPeriod: LimitPeriodField,
  maxDepositLimitAmount: LimitAmountField,
  maxLossAmount: LimitAmountField,
  communicationConsent: CommunicationConsent,
  't&c': SwitchKind,
  promoTerms: SwitchKind,
  checkbox: SwitchKind,
  notemployee: SwitchKind,
  ageConfirmation: SwitchKind,
  acceptNotPEP: SwitchKind,
  accurateRegistrationInfo: SwitchKind,
  additionalAcknowledgement: SwitchKind,
  strongAuthentication: SwitchKind,
}

/** Renders one record of the field table, bound to the registration store. */
export function RegistrationFieldRenderer(props: KindProps) {
  const Kind = components[props.field.type]
  return (
    <>
      <AddressLookups {...props} />
      <Kind {...props} />
    </>
  )
}

/**
 * Matched against the exact field name. The country is not in the list, so a country field placed
 * first does not draw the search above itself.
 */
const addressFields = ['state', 'city', 'district', 'street', 'postCode', 'houseNumber']

interface RegistrationFieldsProps {
  fields: readonly RegistrationField[]
  form: FormStore
  /** Puts the address search above the first address field, where the brand has one. */
  withAddressSearch?: boolean
}

/** The fields that the server's settings show. A state and the ZIP code after it share a row. */
export const RegistrationFields = observer(function RegistrationFields({
  fields,
  form,
  withAddressSearch,
}: RegistrationFieldsProps) {
  const isNarrow = useIsNarrow()
  const shown = fields.filter(({ name }) => registrationStore.isFieldDisplayed(name))
  // Looks among the shown fields, so with state hidden and city shown the search goes above city.
  // Without withAddressSearch this is false or undefined, which equals no record.
  const firstAddress = withAddressSearch && shown.find(({ name }) => addressFields.includes(name))
  const draw = (field: RegistrationField) => (
    <RegistrationFieldRenderer
      key={field.name}
      field={field}
      form={form}
      isFirstAddressIndex={field === firstAddress}
    />
  )
  // Both fields must be shown and adjacent. A state that carries the address search is not paired,
  // or the search would have to fit into half a row.
  const pairAt = shown.findIndex(
    (field, at) => field.name === 'state' && field !== firstAddress && shown[at + 1]?.name === 'postCode',
  )
  if (pairAt < 0) return shown.map(draw)
  // With email, state, postCode and phone shown, pairAt is 1: email comes first, the pair takes
  // positions 1 and 2, and phone follows from position 3. On a narrow screen the wrappers stay and
  // only lose their styles, so a change of width does not remount the inputs.
  return [
    ...shown.slice(0, pairAt).map(draw),
    <ThemedView key="pair" style={!isNarrow && styles.pair}>
      {shown.slice(pairAt, pairAt + 2).map((field) => (
        <ThemedView key={field.name} style={!isNarrow && styles.half}>
          {draw(field)}
        </ThemedView>
      ))}
    </ThemedView>,
    ...shown.slice(pairAt + 2).map(draw),
  ]
})

const styles = createStyle({ pair: { flexDirection: 'row', gap: 12 }, half: { flex: 1 } })
