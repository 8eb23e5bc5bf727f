import { Globals } from '@/base/Globals'
import { DayField } from '@/safer-gambling/parts/DayField'
import { Paragraph, SaveChangesButton, Section } from '@/safer-gambling/parts/sectionParts'
import { TIMEOUT_TIME_PERIODS } from '@/safer-gambling/periods'
import { presenter } from '@/ui/binding/presenter'
import { exclusionChoices } from './exclusionChoices'
import { ChoiceCheckbox, PeriodField } from './exclusionParts'
import { TimeoutsSectionPM } from './TimeoutsSectionPM'

export const TimeoutsSection = presenter(TimeoutsSectionPM, function TimeoutsSection({ pm }) {
  const { timeoutPeriod, setTimeoutPeriod, setCustomTimeoutDate } = exclusionChoices
  const isTicked = exclusionChoices.ticked.has('timeout')
  const isDetailed = !Globals.Features('account.settings.timeoutOnlyFirstLine')
  const maximumTimeout = Globals.translate('self_exclusion.deactivation_period_6months')
  const timeoutUntil = pm.timedoutUntil
  return (
    <Section title="self_exclusion.timeouts">
      {isDetailed && (
        <Paragraph bold>{Globals.translate('self_exclusion.timeout_maximum_period', '', { maximumTimeout })}</Paragraph>
      )}
      <Paragraph>{Globals.translate('self_exclusion.timeout_disclaimer')}</Paragraph>
      {isDetailed && <Paragraph>{Globals.translate('self_exclusion.text.timout_login_disclaimer')}</Paragraph>}
      {timeoutUntil ? (
        <Paragraph bold>{Globals.translate('self_exclusion.timeout_until', '', { timeoutUntil })}</Paragraph>
      ) : null}
      <ChoiceCheckbox box="timeout" label={`${Globals.translate('self_exclusion.timeout_text')}:`} />
      <PeriodField
        options={TIMEOUT_TIME_PERIODS()}
        value={timeoutPeriod}
        placeholder={Globals.translate('self_exclusion.deactivation_select_time_period')}
        enabled={isTicked}
        onSelect={setTimeoutPeriod}
      />
      {pm.showsTEL && <ChoiceCheckbox box="timeoutTEL" label={Globals.translate('self_exclusion.tel_disclaimer')} />}
      {isTicked && timeoutPeriod === 'custom' && (
        <DayField date={pm.customDate} minDate={pm.minDate} maxDate={pm.maxDate} onChange={setCustomTimeoutDate} />
      )}
      <SaveChangesButton disabled={pm.saveIsDisabled} onPress={pm.onSave} />
    </Section>
  )
})
