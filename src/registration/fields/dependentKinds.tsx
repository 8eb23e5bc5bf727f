/*
 * Draws the inputs whose choices, or whose very presence, depend on another answer: an occupation
 * with its industry and profession, and a limit's period with its amount. The components read the
 * shared registration store while they render, so a choice written there redraws whatever depends
 * on it. A changed parent answer also removes the answers below it, from the store and from the
 * form alike, because both hold a copy.
 */
import { runInAction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useContext } from 'react'
import { Globals } from '@/base/Globals'
import { FormInput } from '@/forms/fields/FormInput'
import { FormSelection } from '@/forms/fields/FormSelection'
import { FormContext } from '@/forms/FormContext'
import { INDUSTRIES, isEmployed, OCCUPATIONS, selectionItems } from '@/registration/lists/employment'
import { professionsOf } from '@/registration/lists/professions'
import {
  employerFields,
  limitGroups,
  limitPeriods,
  type LimitGroup,
  type LimitPeriod,
} from '@/registration/store/fieldRules'
import { registrationStore as store } from '@/registration/store/registrationStore'
import { clearFields, commonProps, storedText, type KindProps } from './fieldProps'

const { Features, translate } = Globals

/** Somebody employed also names an industry, and then a profession of that industry. */
export const OccupationFields = observer(function OccupationFields({ field, form }: KindProps) {
  const professions = professionsOf(store.fields.industry)
  // Industry and profession have no entry in the field table, so their props are built from the
  // bare name. The later keys replace those of commonProps: both are mandatory by the occupation
  // rule, and locking the occupation locks them too.
  const detail = (name: string) => ({
    ...commonProps({ name, type: 'occupation' }),
    value: storedText(name),
    required: store.areOccupationFieldsMandatory(),
    disabled: [field.name, name].some(store.isFieldDisabled),
  })
  // A move between two employed occupations keeps the industry and profession. Any other choice
  // also empties the employer's fields.
  const chooseOccupation = (occupation: string) => {
    store.setFields({ occupation })
    if (!isEmployed(occupation)) clearFields(form, ['industry', 'profession', ...employerFields])
  }
  // The saved profession comes from the old industry's list, so it can't outlive a change of
  // industry.
  const chooseIndustry = (industry: string) => {
    store.setFields({ industry })
    clearFields(form, ['profession'])
  }
  return (
    <>
      <FormSelection
        {...commonProps(field)}
        placeholder={translate('register.occuaption.place_holder')}
        items={selectionItems(OCCUPATIONS)}
        value={storedText('occupation')}
        onChange={chooseOccupation}
      />
      {store.isEmployee && (
        <FormSelection {...detail('industry')} items={selectionItems(INDUSTRIES)} onChange={chooseIndustry} />
      )}
      {store.isEmployee && professions.length > 0 && (
        <FormSelection {...detail('profession')} items={selectionItems(professions)} />
      )}
    </>
  )
})

type PeriodField = (typeof limitGroups)[LimitGroup]['period']

/**
 * The customer's own choice wins, and until there is one the period comes from the feature named
 * after the field.
 */
const periodOf = (name: PeriodField) => store.selectedPeriod[name] ?? (Features(`registration.${name}`) as LimitPeriod)

/**
 * A value such as 'daily' would be labelled 'Daily'. The labels are made once at import and aren't
 * translated.
 */
const periodItems = limitPeriods.map((value) => ({ value, label: value.charAt(0).toUpperCase() + value.slice(1) }))

export const LimitPeriodField = observer(function LimitPeriodField({ field, form }: KindProps) {
  const name = field.name as PeriodField
  // The field's name has to be the period of some limit group, as the destructuring throws when
  // nothing is found.
  const { names } = Object.values(limitGroups).find(({ period }) => period === name)!
  const choose = (period: LimitPeriod) =>
    runInAction(() => {
      // The amount of the old period would be sent as a second limit that the customer can't see.
      const old = names[periodOf(name)]
      // The old name must be worked out before the new period is set, since periodOf reads the
      // selection. The single action lets observers see both changes at once.
      delete store.fields[old]
      form.fields.delete(old)
      store.setSelectedPeriod(period, name)
    })
  return <FormSelection {...commonProps(field)} items={periodItems} value={periodOf(name)} onChange={choose} />
})

/** The input is named after the chosen period's limit, and checked by the rule of its group. */
export const LimitAmountField = observer(function LimitAmountField({ field }: KindProps) {
  const { validation } = useContext(FormContext)
  const { period, names } = limitGroups[field.name as LimitGroup]
  // A group may lack a limit for the chosen period, and then there is no input. The name also
  // serves as the React key, so another period mounts a new input instead of reusing the one that
  // holds the old amount.
  const name = (names as Partial<typeof names>)[periodOf(period)]
  if (!name) return null
  return (
    <FormInput
      {...commonProps({ ...field, name, translationName: field.name })}
      key={name}
      disabled={[field.name, name].some(store.isFieldDisabled)}
      value={storedText(name) ?? String(Features('registration.initialMaxLimits')[name])}
      validationOptions={validation?.[field.name]}
      keyboardType="numeric"
    />
  )
})
