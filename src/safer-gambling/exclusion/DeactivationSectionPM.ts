import { Globals } from '@/base/Globals'
import type { TranslationKey } from '@/brand/translations/TextKey'
import type { FeaturePath } from '@/config/featureTypes'
import { saferGamblingApi } from '@/net/requests/saferGambling'
import { devWarn } from '@/platform/devWarn'
import { showAlert } from '@/ui/overlays/showAlert'
import { exclusionChoices, type ChoiceBox } from './exclusionChoices'
import { selfExclusion } from './selfExclusion'

/** A heading, or with `box` a statement that the customer must tick. */
type Acknowledgement = readonly [feature: FeaturePath, text: TranslationKey, box?: ChoiceBox]

const acknowledgements: readonly Acknowledgement[] = [
  ['account.deactivation.wavierAndRelease.header', 'self_exclusion.wavier_and_release_header'],
  ['account.deactivation.wavierAndRelease.checkbox', 'self_exclusion.wavier_and_release_text', 'wavierAndRelease'],
  ['account.deactivation.acknowledgment.header', 'self_exclusion.acknowledgment_header'],
  ['account.deactivation.acknowledgment.checkbox', 'self_exclusion.acknowledgment_first_text', 'acknowledgmentFirst'],
  [
    'account.deactivation.acknowledgmentSecond.checkbox',
    'self_exclusion.acknowledgment_second_text',
    'acknowledgmentSecond',
  ],
  ['account.deactivation.myAccount.checkbox', 'self_exclusion.acknowledgment_third_text', 'acknowledgmentThird'],
  ['account.deactivation.myAccount.header', 'self_exclusion.deactivate_my_account_header'],
]

export class DeactivationSectionPM {
  get acknowledgements(): readonly Acknowledgement[] {
    return acknowledgements.filter(([feature]) => Globals.Features(feature))
  }

  get showsTEL(): boolean {
    return Globals.Features('account.accountExclusions.showTEL')
  }

  get saveIsDisabled(): boolean {
    return this.showsTEL && !exclusionChoices.ticked.has('deactivationTEL')
  }

  fetch(): void {
    if (Globals.Features('account.logging.selfExclusionPage'))
      saferGamblingApi.logSelfLimitAccess().catch((error: unknown) => devWarn('The visit was not logged', error))
  }

  mount() {
    return selfExclusion.fetchQuestions()
  }

  onSave = async (): Promise<void> => {
    const { ticked, deactivateAccountPeriod: period } = exclusionChoices
    const ask = (title: string) => showAlert(title, '', [{ text: 'OK' }], true)
    if (this.acknowledgements.some(([, , box]) => box && !ticked.has(box)))
      return ask('Please accept all acknowledgements to continue')
    if (!ticked.has('deactivation')) return ask('Please accept deactivation checkbox')
    if (!period) return ask('Please set deactivation period')
    await selfExclusion.save(period, ticked.has('deactivationTEL'))
  }
}
