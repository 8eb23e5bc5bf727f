import { makeAutoObservable, observableRef } from 'mobx'
import { Globals } from '@/base/Globals'
import { Resource } from '@/base/Resource'
import { BetTypeCalculator } from '@/betslip/bets/BetTypeCalculator'
import { betslipStore } from '@/betslip/betslipStore'
import { placeBetStore } from '@/betslip/placeBetStore'
import { selectionController } from '@/betslip/selectionController'
import { core } from '@/core'
import type { CopiedBet } from '@/core/betslip/betslip'
import { session } from '@/core/session'
import { social } from '@/core/social/social'
import type { ComboBoost, SocialBet } from '@/core/social/SocialBet'
import { openChatRoom } from '@/social/socialRoutes'
import { isUsedUp } from './comboBoost'

export interface SocialBetCardProps {
  bet: SocialBet
  /** The boosts on offer; the card takes the one of its combination. */
  comboBoosts?: readonly ComboBoost[] | undefined
  /** The poster, whom a boost names. */
  accountId?: string | undefined
  showChatBar?: boolean | undefined
  /** The compact form: only the legs. */
  fromChatRoom?: boolean | undefined
  /** The feed entry around the card already shows the boost's band. */
  feed?: boolean | undefined
}

/** `foldKey` is the text for a plain parlay, with its number of legs. */
export const betNameOf = ({ type, parts }: SocialBet, foldKey: 'social.bet.fold' | 'social.chats.acca'): string =>
  type === 'MULTIPLE'
    ? Globals.translate(foldKey, '', { count: parts.length })
    : BetTypeCalculator.getDisplayName(type, parts.length)

export class SocialBetCardPM {
  readonly account = new Resource(social.getAccountById)

  constructor(public props: SocialBetCardProps) {
    makeAutoObservable(this, { props: observableRef, account: false }, { autoBind: true })
  }

  get comboBoost(): ComboBoost | undefined {
    return this.props.comboBoosts?.find(({ comboId }) => comboId === this.props.bet.comboId)
  }

  get betName(): string {
    return betNameOf(this.props.bet, 'social.bet.fold')
  }

  get openBet(): SocialBet['_openBet'] {
    return this.props.bet._openBet
  }

  /** The customer has this combination: as its poster, or by copying it. */
  get isBetPlaced(): boolean {
    const { id, accountId, comboRebetAccounts } = this.openBet
    if (!session.isLoggedIn) return false
    return (
      [accountId, ...comboRebetAccounts].includes(session.accountId) ||
      placeBetStore.referredBetIds.includes(Number(id))
    )
  }

  /** A boost can be claimed once. */
  get isPlaceBetDisabled(): boolean {
    return this.props.bet.suspended || (this.isBetPlaced && this.comboBoost !== undefined)
  }

  get placeBetLabel(): string {
    if (this.props.bet.suspended) return Globals.translate('social.bet.suspended')
    if (!this.isBetPlaced) return Globals.translate('social.bet.place')
    return Globals.translate(this.comboBoost ? 'social.bet.already_placed' : 'social.bet.rebet')
  }

  private get copiedBet(): CopiedBet {
    const { comboBoost } = this
    const { id, accountId, comboRebetAccounts } = this.openBet
    const referredBetId = Number(id)
    if (!comboBoost) return { referredBetId }
    const { boostPcnt, fixedPrice, minumumStakeAmount } = comboBoost
    const placedBy = [accountId, ...comboRebetAccounts, ...(this.isBetPlaced ? [session.accountId] : [])]
    return {
      referredBetId,
      comboBoostId: Number(comboBoost.id),
      ...(!isUsedUp(comboBoost) && {
        boost: { boostPcnt, fixedPrice, minStake: minumumStakeAmount ?? 0, posterId: accountId, placedBy },
      }),
    }
  }

  /** A refresh of the list hands the card a new record of the same bet. */
  update(props: SocialBetCardProps): void {
    this.props = props
  }

  fetch(): void {
    const { bet, accountId, feed } = this.props
    bet.subscribe()
    if (accountId && this.comboBoost && !feed) void this.account.load(accountId)
  }

  addToBetslip(replace = true): void {
    const { betslip } = core
    const { parts } = this.props.bet
    if (replace) betslip.clear()
    const wasEmpty = betslip.selections.size === 0
    for (const { selection } of parts) if (selection) selectionController.addSelection(selection)
    // With a leg more or less it is another bet, which neither refers to this one nor earns its boost.
    if (wasEmpty && betslip.selections.size === parts.length) {
      betslip.copiedBet = this.copiedBet
      // The singles come first on the slip, and would push the copied bet off the screen.
      betslip.toggleSection('SINGLE', parts.length > 1)
      betslip.toggleSection('PARLAY', false)
    }
    betslipStore.openSlip()
  }

  openLiveChat(): void {
    openChatRoom(this.props.bet.comboId)
  }
}
