import { Globals } from '@/base/Globals'
import { promotionsStore } from '@/betslip/bonuses/promotionsStore'
import { casinoStore } from '@/casino/casinoStore'
import { serverNow } from '@/core/serverTime'
import type { Account } from '@/core/session'
import type { CasinoGameInfo } from '@/core/wire/wireCasino'
import { accountStore } from '@/session/account/accountStore'
import { loginStore } from '@/session/login/loginStore'
import { displayTime } from '@/ui/format/displayTime'
import { showAlert } from '@/ui/overlays/showAlert'

const activeCasinoDepositBonus = () =>
  promotionsStore.accountPromotions?.activeEntitlements.find(
    ({ bonus }) => ['CASINO', 'ALL'].includes(bonus.applicationType) && bonus.status === 'ACTIVE',
  )?.bonus.depositBonus

function isOutsideCampaign({ id }: CasinoGameInfo): boolean {
  const { includedGameIds, excludedGameIds } = activeCasinoDepositBonus() ?? {}
  const lists = (ids: readonly unknown[] | undefined) => Boolean(ids?.some((each) => String(each) === id))
  return includedGameIds?.length ? !lists(includedGameIds) : lists(excludedGameIds)
}

function depositBonusCampaignCheck(game: CasinoGameInfo, launch: () => void): void {
  if (!isOutsideCampaign(game)) return launch()
  showAlert(
    Globals.translate('casino.active_bonus_confirmation.title'),
    Globals.translate('casino.active_bonus_confirmation.description', '', { gameName: game.name }),
    [
      { text: Globals.translate('casino.active_bonus_confirmation.cancel_button') },
      { text: Globals.translate('casino.active_bonus_confirmation.confirm_button'), onPress: launch },
    ],
  )
}

/** A brand without the time-out's own notice still has to say why the game does not start. */
function refuseInTimeout(): void {
  if (Globals.Features('account.showTimeoutPopUp')) return loginStore.onTimeoutAccount()
  const end = accountStore.accountTimeoutPeriod
  const text = end
    ? Globals.translate('casino.timed_out', '', { time: displayTime(end).format('MMM DD, YYYY @ h:mm A') })
    : Globals.translate('casino.get_game_url_exception.self_limit_timeout')
  showAlert('TIMEOUT', text, [{ text: Globals.translate('popup.ok') }])
}

/** The record of the account may still have a time-out that has ended. Without a known end, it is one that runs. */
function isInTimeout({ selfLimits }: Account): boolean {
  const end = accountStore.accountTimeoutPeriod
  return selfLimits.some(({ name }) => name === 'timeout') && (!end || end > serverNow())
}

/** Starts real play if the account may play. A visitor is asked to log in, and then has to press again. */
export function startGame(game: CasinoGameInfo): void {
  const { account } = accountStore
  const launch = () => casinoStore.launchGame(false, game)
  if (!account) loginStore.toggleLoginModal(true)
  else if (isInTimeout(account)) refuseInTimeout()
  else if (Globals.Features('casino.depositBonusCampaignCheck')) depositBonusCampaignCheck(game, launch)
  else launch()
}
