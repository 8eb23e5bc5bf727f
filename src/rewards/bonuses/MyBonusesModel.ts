import { makeAutoObservable, runInAction } from 'mobx'
import { Globals } from '@/base/Globals'
import type { PageProps } from '@/base/routeTable'
import type { Entitlement } from '@/betslip/bonuses/Entitlement'
import { promotionsStore, type ClaimOutcome } from '@/betslip/bonuses/promotionsStore'
import { formatMoney } from '@/core/money'
import { registrationStore } from '@/registration/store/registrationStore'
import { registrationProgress } from '@/session/account/registrationProgress'
import { displayTime } from '@/ui/format/displayTime'
import { showAlert } from '@/ui/overlays/showAlert'
import { isHistoric } from './bonusInput'

/** The `code` parameter of a link, exactly as the link carries it. */
function codeOf(link = ''): string {
  const parameters = (link.split('?')[1] ?? '').split('&').map((parameter) => parameter.split('='))
  return parameters.find(([name]) => name === 'code')?.[1] ?? ''
}

export class MyBonusesModel {
  bonusCode: string
  claimMessage: ClaimOutcome | undefined = undefined
  readonly promotions = promotionsStore.promotions
  private readonly opensClaimTab: boolean

  constructor({ params }: PageProps<'PROMOTIONS_VIEW'>) {
    this.opensClaimTab = Boolean(params.claimRedirect)
    this.bonusCode = this.opensClaimTab ? codeOf(params.link) : ''
    makeAutoObservable(this, { promotions: false }, { autoBind: true })
  }

  get tabs(): readonly string[] {
    const tabs = Globals.Features('account.bonuses.bonusViewTabs')
    // A setting without tabs would leave the page blank.
    return tabs.length ? tabs : ['active']
  }

  get initial(): number {
    const claimTab = this.opensClaimTab ? this.tabs.indexOf('claim') : -1
    return claimTab < 0 ? Globals.Features('account.bonuses.defaultPromotionsTab') : claimTab
  }

  get unverified(): boolean {
    return registrationProgress.registrationStatus === 'UNVERIFIED'
  }

  get unverifiedText(): string {
    return registrationProgress.reviewText || Globals.translate('header.verify_your_account')
  }

  get mustVerifyToClaim(): boolean {
    return registrationStore.idCheck && !registrationProgress.accountVerified
  }

  get claimResult(): { text: string; isSuccess: boolean } | undefined {
    const { claimMessage } = this
    if (!claimMessage) return undefined
    const isSuccess = claimMessage === 'success'
    return {
      text: Globals.translate(isSuccess ? 'freebet.bonus_success' : `freebet.bonus_error.${claimMessage}`),
      isSuccess,
    }
  }

  listOf(tab: string): readonly Entitlement[] {
    const lists = this.promotions.value
    const byTab: Record<string, readonly Entitlement[] | undefined> = {
      active: lists?.activeEntitlements,
      available: lists?.availableEntitlements,
      historic: lists?.historicEntitlements,
    }
    return byTab[tab] ?? []
  }

  async fetch(): Promise<void> {
    await promotionsStore.getPromotions()
  }

  onChangeTab(): void {
    this.claimMessage = undefined
    this.bonusCode = ''
  }

  onChangeBonusCode(text: string): void {
    this.bonusCode = text.toUpperCase()
  }

  async onClaimBonus(): Promise<void> {
    if (promotionsStore.claiming.isRunning) return
    this.bonusCode = this.bonusCode.trim()
    this.claimMessage = undefined
    const outcome = await promotionsStore.onClaimBonus(this.bonusCode)
    runInAction(() => (this.claimMessage = outcome))
  }

  onCancelBonusPopup(code: string): void {
    showAlert(
      'Warning',
      'Are you sure you want to cancel this promotion? Any bonus funds remaining in your account will be removed, and cannot be re-instated.',
      [{ text: 'YES', onPress: () => void promotionsStore.onCancelBonus(code) }, { text: 'NO' }],
    )
  }
}

export function titleText({ type, bonus }: Entitlement): string {
  const kind = type === 'Freebet' && Globals.Features('account.bonuses.titleText') ? 'BONUSBET' : type
  return [kind, bonus.name || bonus.bonusCode].filter(Boolean).join(': ').toUpperCase()
}

/** The pairs on the second line of a bonus's row. */
export function rowDetails(entitlement: Entitlement): [label: string, value: string][] {
  const { bonus, data, amount, bonusValidityDate } = entitlement
  const paid = data.freebetStakeOverride || amount
  const dateOf = (time: number) => (time > 0 ? displayTime(time).format(Globals.Features('dateFormat')) : '')
  const details: [string, string][] = [
    [Globals.translate('bonuses.code'), bonus.bonusCode.toUpperCase()],
    [`${Globals.translate('forms.amount')}:`, paid || bonus.freebet?.bonusStakes.length ? formatMoney(paid) : ''],
    isHistoric(entitlement)
      ? [Globals.translate('bonus_tile.activated'), dateOf(Number(data.optInTime))]
      : [`${Globals.translate('bonus.expires')}:`, dateOf(bonusValidityDate.getTime())],
  ]
  return details.filter(([, value]) => value).map(([label, value]) => [label.toUpperCase(), value])
}
