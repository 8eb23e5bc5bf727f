import { makeAutoObservable, runInAction } from 'mobx'
import { Globals } from '@/base/Globals'
import { promotionsStore } from '@/betslip/bonuses/promotionsStore'
import { RefusedError } from '@/core/errors'
import { paymentsClassicApi } from '@/net/requests/payments'
import { showAlert } from '@/ui/overlays/showAlert'

const { translate } = Globals

interface DepositBonusCodeBoxProps {
  showInput: boolean
  /** Opens or closes the box; closing deletes the code. */
  onToggleInout: () => void
  depositGateway: string
  depositMethod: string
}

type Bonus = Awaited<ReturnType<typeof paymentsClassicApi.getBonusDetails>>['Bonus']

function isAllowed({ freebet, registrationBonus, depositBonus }: Bonus, gateway: string, method: string): boolean {
  if (freebet || registrationBonus) return true
  if (!depositBonus) return false
  const { gateways = [], paymentMethods = [] } = depositBonus
  // Without a method there is nothing to refuse yet: choosing one checks again.
  if (!gateways.length || !gateway) return true
  return gateways.includes(gateway) && (!paymentMethods.length || paymentMethods.includes(method))
}

/** The server's text for the customer follows the dots. */
const refusalText = ({ value }: RefusedError) =>
  value.split('...')[1]?.trim() || translate('deposit.bonus_error.refused')

export class DepositBonusCodeBoxPM {
  errMessage = ''
  isChecking = false

  constructor(private props: DepositBonusCodeBoxProps) {
    makeAutoObservable<this, 'props'>(this, { props: false }, { autoBind: true })
  }

  /** The method can change while the box is off the screen. */
  mount(): void {
    void this.checkBonus()
  }

  update(props: DepositBonusCodeBoxProps): void {
    const hasChanged = props.depositMethod !== this.props.depositMethod
    this.props = props
    if (hasChanged) void this.checkBonus()
  }

  onChangeBonusCode(text: string): void {
    this.errMessage = ''
    promotionsStore.onClear()
    promotionsStore.bonusCode = text.toUpperCase()
  }

  async onRedeemBonus(): Promise<void> {
    this.errMessage = ''
    this.isChecking = true
    promotionsStore.bonusCode = promotionsStore.bonusCode.trim()
    if (await this.checkBonus()) promotionsStore.getPromotion()
    runInAction(() => (this.isChecking = false))
  }

  /** Whether the code, if it is still the entered one, is good for the chosen method. */
  private async checkBonus(): Promise<boolean> {
    const code = promotionsStore.bonusCode
    if (!code) return false
    try {
      const { Bonus } = await paymentsClassicApi.getBonusDetails(code)
      if (code !== promotionsStore.bonusCode) return false
      const { depositGateway, depositMethod } = this.props
      if (isAllowed(Bonus, depositGateway.toUpperCase(), depositMethod.toUpperCase())) return true
      this.showBonusNotAllowedAlert()
    } catch (error) {
      const text = error instanceof RefusedError ? refusalText(error) : translate('error.try_again')
      if (code === promotionsStore.bonusCode) runInAction(() => (this.errMessage = text))
    }
    return false
  }

  private showBonusNotAllowedAlert(): void {
    showAlert(translate('deposit.bonus_error.title'), translate('deposit.bonus_error.method'), [{ text: 'OK' }])
    this.onChangeBonusCode('')
  }
}
