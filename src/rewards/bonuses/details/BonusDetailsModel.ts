/*
 * Holds the state behind the details of one bonus and lays its rules out as rows of titled cells.
 * The entitlement is converted once, in the constructor, and the title, the casino flag and the
 * cells are computed from it. The type of the bonus picks a grid of cell names, and fields fills
 * that grid with texts. Only the sport cell depends on fetch, which looks up a name for each path
 * of the rule. Each name that arrives changes eventName, and so recomputes fields.
 */
import { makeAutoObservable, runInAction } from 'mobx'
import type { ReactNode } from 'react'
import { Globals } from '@/base/Globals'
import type { Entitlement, EntitlementType } from '@/betslip/bonuses/Entitlement'
import { core } from '@/core'
import { formatAmount, formatMoney } from '@/core/money'
import { session } from '@/core/session'
import type { Money } from '@/core/wire/readers'
import { type BonusRule } from '@/core/wire/wireBonuses'
import { devWarn } from '@/platform/devWarn'
import { amountIn, expiryOf, isHistoric, toEntitlement, type BonusInput } from '@/rewards/bonuses/bonusInput'
import { placeName } from '@/rewards/bonuses/placeName'

export interface BonusDetailsProps {
  data: BonusInput
  /** The large card. */
  child: ReactNode
  onClose: () => void
}

type CellName =
  | 'betTypes'
  | 'expiry'
  | 'minSelections'
  | 'minOdds'
  | 'maxOdds'
  | 'legsInsured'
  | 'minStake'
  | 'maxStake'
  | 'sport'
  | 'gamesTitle'
  | 'games'

export interface Cell {
  title: string
  /** Texts shown side by side. */
  data: readonly string[]
}

const freeBetGrid = [['betTypes', 'expiry'], ['minSelections'], ['minOdds', 'maxOdds'], ['sport']] as const
/**
 * isCasino compares against this very array, so a casino type must refer to it and not to an equal
 * copy.
 */
const casinoGrid = [['expiry'], ['gamesTitle', 'games']] as const

/** Rows of one or two cells. */
const grids: Record<EntitlementType | '', readonly (readonly CellName[])[]> = {
  Freebet: freeBetGrid,
  Deposit: freeBetGrid,
  freeSpin: casinoGrid,
  bonusDeposit: casinoGrid,
  oddsBoost: [['betTypes', 'expiry'], ['minSelections', 'minOdds'], ['maxOdds'], ['sport'], ['minStake', 'maxStake']],
  Insurance: [
    ['betTypes', 'expiry'],
    ['legsInsured', 'minSelections'],
    ['minOdds', 'maxOdds'],
    ['sport'],
    ['minStake', 'maxStake'],
  ],
  '': [],
}

/**
 * The types are joined into one translation key, so their order matters: A and B read
 * bonus.a_b.label. Without types the text is 'Single' and the times are left out. The trim removes
 * the line break that remains when neither prematch nor inplay is set.
 */
function betTypesText({ betTypes = [], prematch, inplay }: BonusRule): string {
  if (!betTypes.length) return 'Single'
  const times = [prematch && 'Pre Live', inplay && 'Live'].filter(Boolean).join(' & ')
  return `${Globals.translate(`bonus.${betTypes.join('_').toLowerCase()}.label`)}\n${times}`.trim()
}

function expiryTexts(entitlement: Entitlement): string[] {
  const expiry = expiryOf(entitlement)
  if (!expiry || isHistoric(entitlement)) return ['-']
  if (expiry.hasPassed) return [Globals.translate('bonus_tile.historic_status_expired')]
  const { day, hours } = expiry
  // Three texts for one cell: the days, a separator and the hours, which the popup draws side by
  // side.
  return [`${day}\n${day === 1 ? 'Day' : 'Days'}`, '  :  ', `${hours}\n${hours > 1 ? 'Hours' : 'Hour'}`]
}

function oddsText(decimal = 0): string {
  // Decimal odds of 1 or less, and missing odds through the default of 0, mean that there is no
  // limit to show.
  const odds = decimal > 1 && core.sports.oddsConverter.convertDecimalTo(decimal, Globals.oddsType)
  return odds ? `${odds}\n Odds` : '-'
}

function stakeText(amounts: readonly Money[] | undefined, none: string): string {
  const amount = amountIn(session.currency, amounts)
  // Only a missing amount is replaced by the given text; a real 0 is formatted. The currency
  // stands on the second line in both cases.
  return `${amount === undefined ? none : formatAmount(amount)}\n${session.currency}`
}

export class BonusDetailsModel {
  showTerms = false
  /** One line for each sport, competition or event that the offer is limited to. */
  eventName: string[] = []
  readonly entitlement: Entitlement

  constructor({ data }: Pick<BonusDetailsProps, 'data'>) {
    this.entitlement = toEntitlement(data)
    // The entitlement is never reassigned, so it is left out of the observables. Binding lets
    // toggleTerms serve as a press handler and addPath as a callback of map.
    makeAutoObservable(this, { entitlement: false }, { autoBind: true })
  }

  get isCasino(): boolean {
    return grids[this.entitlement.type] === casinoGrid
  }

  get title(): string {
    // The order of the cases matters. Free spins, odds boosts and plain INSURANCE build their own
    // text first, and what is left, except a free bet, is translated by subtype or type.
    // FULL_INSURANCE reads betslip.bonus.full_insurance.
    const { type, subType, bonus, data } = this.entitlement
    // A count of 20 gives "20 Free Spins"; a count of 0 or none is filtered out and leaves "Free
    // Spins".
    if (type === 'freeSpin') return [bonus.freeSpin?.numSpins, 'Free Spins'].filter(Boolean).join(' ')
    if (type === 'oddsBoost') return `${bonus.oddsBoost?.boostPercentage ?? 0}% Odds Boost`
    if (subType === 'INSURANCE')
      return this.insurance?.cutLegs ? `${this.insurance.cutLegs}-Leg Insurance` : 'Insurance'
    if (type !== 'Freebet') return Globals.translate(`betslip.bonus.${(subType || type).toLowerCase()}`, bonus.name)
    const amount = data.freebetStakeOverride || (amountIn(session.currency, bonus.freebet?.bonusStakes) ?? 0)
    return amount ? `${formatMoney(amount, { trimCents: true })} Free Bet` : 'Free Bet'
  }

  get fields(): Cell[][] {
    const { rules, insurance, entitlement } = this
    // Missing or 0 both mean one leg, which reads "1 Match".
    const minLegs = rules.minLegs || 1
    // All the texts are computed whatever the type, so each entry has to cope with rules that the
    // bonus lacks. The sport cell reads 'All' without paths, and '-' while no name has arrived.
    const contents: Record<CellName, string | string[]> = {
      betTypes: betTypesText(rules),
      expiry: expiryTexts(entitlement),
      minSelections: `${minLegs}\n ${minLegs > 1 ? 'Matches' : 'Match'}`,
      minOdds: oddsText(rules.minOdds),
      maxOdds: oddsText(rules.maxOdds),
      legsInsured: insurance?.fullInsurance
        ? Globals.translate('betslip.bonus.full_insurance')
        : `${insurance?.cutLegs || 1}-Leg`,
      minStake: stakeText(rules.minStakes, '0'),
      maxStake: stakeText(rules.maxStakes, '-'),
      sport: rules.paths?.length ? this.eventName.join('\n') || '-' : 'All',
      gamesTitle: 'Games',
      games: entitlement.bonus.freeSpin?.gameNames?.join('\n') || '-',
    }
    // A single text is wrapped into a list, while the three texts of the expiry pass through flat
    // unchanged.
    return grids[entitlement.type].map((row) =>
      row.map((name) => ({ title: Globals.translate(`bonus.title.${String(name)}`), data: [contents[name]].flat() })),
    )
  }

  private get rules(): BonusRule {
    const { freebet, oddsBoost, losingMultipleInsurance, genericBonusEntitlement } = this.entitlement.bonus
    // The first one present is taken whole; rules are not merged. The empty object lets callers
    // destructure without a check.
    return freebet ?? oddsBoost ?? losingMultipleInsurance ?? genericBonusEntitlement ?? {}
  }

  private get insurance() {
    return this.entitlement.bonus.losingMultipleInsurance?.losingMultipleInsuranceCutLegs
  }

  async fetch(): Promise<void> {
    // Cleared first, so that a second fetch does not repeat the lines of the first.
    this.eventName = []
    // The lookups run side by side, so the names stand in the order of arrival, not in that of the
    // paths. One that fails is logged in addPath and does not reject the whole.
    await Promise.all((this.rules.paths ?? []).map(this.addPath))
  }

  toggleTerms(): void {
    this.showTerms = !this.showTerms
  }

  private async addPath(path: string): Promise<void> {
    try {
      const name = await placeName(path)
      // After an await the code is outside the action that MobX made of this method, so the change
      // needs an action of its own.
      runInAction(() => this.eventName.push(name))
    } catch (error) {
      devWarn('The event of a bonus was not loaded', error)
    }
  }
}
