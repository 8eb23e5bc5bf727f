/*
 * Draws the registration fields that are mostly answered by picking: radio groups, a date,
 * selections and security questions. Shared props come from commonProps, and the shown value comes
 * from the registration store, often with a default from the settings behind it. Some choices
 * reach further than their own field: a new country reloads settings and states, and a new offer
 * type clears the code. Where that is so, the form and the store are both updated.
 */
import dayjs from 'dayjs'
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { dateFormat, dateText } from '@/forms/date/dateText'
import { FormDatePicker } from '@/forms/date/FormDatePicker'
import { FormRadioGroup } from '@/forms/fields/FormRadioGroup'
import { FormSelection } from '@/forms/fields/FormSelection'
import type { SecurityAnswer } from '@/forms/FormStore'
import { FormSecurityQuestions } from '@/forms/security/FormSecurityQuestions'
import { nationalities } from '@/registration/lists/nationalities'
import { registrationStore as store } from '@/registration/store/registrationStore'
import { PROMO_CODE } from '@/registration/store/welcomeOffers'
import { accountStore } from '@/session/account/accountStore'
import { clearFields, commonProps, formCountry, storedText, type KindProps } from './fieldProps'
import { TextKind } from './TextKind'

const { Features, translate } = Globals

const genders = [
  { label: 'Male', value: 'male' },
  { label: 'Female', value: 'female' },
]

/**
 * The labels are fixed English text, while the other radio group translates its own.
 */
export const GenderKind = observer(({ field }: KindProps) => (
  <FormRadioGroup {...commonProps(field)} items={genders} value={storedText(field.name)} />
))

export const GamingPreferenceKind = observer(({ field }: KindProps) => (
  <FormRadioGroup
    {...commonProps(field)}
    label={translate('form.gamingPreference')}
    items={[
      { label: translate('form.gamingPreference.sportBetting'), value: 'SPORT_BETTING' },
      { label: translate('form.gamingPreference.iGaming'), value: 'IGAMING' },
      { label: translate('form.gamingPreference.both'), value: 'BETTING_AND_IGAMING' },
    ]}
    value={storedText(field.name)}
    formHorizontal
  />
))

export const DateKind = observer(function DateKind({ field }: KindProps) {
  const props = commonProps(field)
  const held = storedText(field.name)
  // What the picker wrote is in the form's own format already, and must not be read day first.
  const isDayFirst = held && Features('registration.dateFormatterForDOB') && dateText(held) !== held
  // Used only while the store holds no date, so it never replaces the customer's own.
  const start = Features('registration.dob.hasInitValue') ? field.initialValue : undefined
  return (
    <FormDatePicker
      {...props}
      value={isDayFirst ? dayjs(held, 'DD/MM/YYYY').format(dateFormat()) : (held ?? start)}
      minDate={field.minDate}
      maxDate={field.maxDate}
      hasDisclaimer={Features('registration.fieldsWithDisclaimer').includes(props.label)}
    />
  )
})

/**
 * Until the customer picks a currency, the account's one is shown. The setting can lock the field
 * even where commonProps leaves it enabled.
 */
export const CurrencyKind = observer(function CurrencyKind({ field }: KindProps) {
  const props = commonProps(field)
  return (
    <FormSelection
      {...props}
      items={store.currencies}
      value={storedText(field.name) ?? accountStore.currency}
      disabled={props.disabled || Features('registration.disableCurrency')}
    />
  )
})

export const CountryKind = observer(function CountryKind({ field, form }: KindProps) {
  // Passed after the shared props, so it replaces their onChange and has to store the country
  // itself. The old state is cleared because it belongs to the previous country. The settings
  // request is not awaited, so the selection changes without waiting for the server.
  const choose = (country: string) => {
    void store.getRegistrationSettings(country)
    store.loadStates(country)
    store.setFields({ country })
    clearFields(form, ['state'])
  }
  // Without the server's list the customer can still register; the names are the same.
  const items = store.countries.length
    ? store.countries.map(({ name, code2 }) => ({ label: name, value: code2 }))
    : nationalities
  // The value comes from formCountry rather than straight from the store, the same source that
  // decides the numeric keyboard of text fields.
  return <FormSelection {...commonProps(field)} items={items} value={formCountry()} onChange={choose} />
})

export const StateKind = observer(function StateKind(props: KindProps) {
  // A country without a list of states gets a plain text field. The check runs on each render, so
  // the control changes once states are loaded.
  if (!store.states.length) return <TextKind {...props} />
  // A stored state goes before the default one. With no default, the placeholder stands as the
  // initial value.
  const common = commonProps(props.field)
  return (
    <FormSelection
      {...common}
      items={store.states}
      initValue={store.defaultState || common.placeholder}
      value={storedText('state') ?? store.defaultState}
    />
  )
})

/**
 * Option labels are translation keys, so they are translated here, while the values go through as
 * configured.
 */
export const LanguageKind = observer(({ field }: KindProps) => (
  <FormSelection
    {...commonProps(field)}
    items={Features('registration.preferredLanguage.options').map(({ label, value }) => ({
      label: translate(label),
      value,
    }))}
    value={storedText(field.name) ?? Features('registration.preferredLanguage.default')}
  />
))

/**
 * Upper case is applied to the stored value and the default alike, so a configured "ca" selects as
 * "CA".
 */
export const NationalityKind = observer(({ field }: KindProps) => (
  <FormSelection
    {...commonProps(field)}
    items={nationalities}
    value={(storedText(field.name) ?? Features('registration.nationality.default')).toUpperCase()}
  />
))

/** An affiliate's link fixes the code; otherwise the customer picks a type of offer and then its code. */
export const OfferCodeKind = observer(function OfferCodeKind({ field, form }: KindProps) {
  const { offers, affiliateBonusRegCode } = store
  // A group from the registration parameters hides the choice of offer type and overrides any
  // stored code.
  const group = store.registerParams?.group
  // A code belongs to its offer type, so changing the type also clears the chosen code and
  // offlineCode.
  const chooseType = (type: string) => {
    offers.onRegistrationOfferCodeChange(type)
    clearFields(form, [field.name, 'offlineCode'])
  }
  // Without a group, the type selection is shown, and the code selection joins it unless the type
  // is PROMO_CODE. With a group, only the code selection remains, showing that group.
  return (
    <>
      {!group && (
        <FormSelection
          name="welcome offer"
          label="Welcome Offer"
          items={offers.welcomeOfferItems}
          value={offers.selectedOffer}
          onChange={chooseType}
        />
      )}
      {(group || offers.selectedOffer !== PROMO_CODE) && (
        <FormSelection
          {...commonProps(field)}
          label="Registration Offer Code"
          required={false}
          items={affiliateBonusRegCode || offers.filteredWelcomeOfferData}
          value={group || storedText(field.name)}
        />
      )}
    </>
  )
})

/**
 * The answers are a list, not text, so they are read from the store's fields directly instead of
 * through storedText. The cast only tells the compiler their shape and checks nothing at run time.
 */
export const SecurityKind = observer(function SecurityKind({ field }: KindProps) {
  const { name, required, disabled, onChange } = commonProps(field)
  return (
    <FormSecurityQuestions
      name={name}
      required={required}
      disabled={disabled}
      onChange={onChange}
      value={store.fields.security as SecurityAnswer[] | undefined}
    />
  )
})
