import { Globals } from '@/base/Globals'
import { Paragraph, SaveChangesButton, Section } from '@/safer-gambling/parts/sectionParts'
import { DEACTIVATE_ACCOUNT_TIME_PERIODS } from '@/safer-gambling/periods'
import { presenter } from '@/ui/binding/presenter'
import { Link } from '@/ui/controls/Link'
import { DeactivationSectionPM } from './DeactivationSectionPM'
import { exclusionChoices } from './exclusionChoices'
import { ChoiceCheckbox, ExclusionQuestions, PeriodField } from './exclusionParts'

export const DeactivationSection = presenter(DeactivationSectionPM, function DeactivationSection({ pm }) {
  const hasDisclaimer = Globals.Features('account.deactivation.disclaimer')
  const link = Globals.Features('account.deactivation.externalLink')
  return (
    <Section title="self_exclusion.deactivate_account">
      {hasDisclaimer && <Paragraph>{Globals.translate('self_exclusion.deactivate_my_account_disclaimer')}</Paragraph>}
      {hasDisclaimer && link ? <Link to={link}>{link}</Link> : null}
      {pm.acknowledgements.map(([, text, box]) =>
        box ? (
          <ChoiceCheckbox key={text} box={box} label={Globals.translate<string>(text)} />
        ) : (
          <Paragraph key={text} bold>
            {Globals.translate<string>(text)}
          </Paragraph>
        ),
      )}
      <ChoiceCheckbox box="deactivation" label={Globals.translate('self_exclusion.deactivate_my_account_text')} />
      <PeriodField
        options={DEACTIVATE_ACCOUNT_TIME_PERIODS()}
        value={exclusionChoices.deactivateAccountPeriod}
        placeholder={Globals.translate('self_exclusion.timeout_select_time_period')}
        enabled={exclusionChoices.ticked.has('deactivation')}
        onSelect={exclusionChoices.setDeactivateAccountPeriod}
      />
      {pm.showsTEL && (
        <ChoiceCheckbox box="deactivationTEL" label={Globals.translate('self_exclusion.tel_disclaimer')} />
      )}
      <ExclusionQuestions />
      <SaveChangesButton disabled={pm.saveIsDisabled} onPress={pm.onSave} />
    </Section>
  )
})
