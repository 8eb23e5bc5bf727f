/*
 * Turns an entitlement into the texts and the picture key of a card. The kind of the bonus selects
 * a builder from a table, which returns the label, the background and perhaps a bottom label. The
 * translated name and the expiry line are then added in the same way for each kind. Nothing is
 * stored between calls, so currency and translations are looked up anew whenever a card is built.
 */
import { Globals } from '@/base/Globals'
import type { Entitlement, EntitlementType, InsuranceType } from '@/betslip/bonuses/Entitlement'
import { formatMoney } from '@/core/money'
import type { Money } from '@/core/wire/readers'
import { amountIn, expiryOf, isHistoric } from '@/rewards/bonuses/bonusInput'

export type BonusPicture =
  | 'freebet'
  | 'freespin'
  | 'deposit'
  | 'odds-boost'
  | 'insurance'
  | 'full_insurance'
  | 'acca-rescue'

interface Face {
  /** The large text. */
  label: string
  background: BonusPicture
  /** The small label at the bottom. */
  cardLabel?: string
}

export interface BonusCardData extends Face {
  name: string
  /** Empty for a bonus of the history. */
  expires: string
}

const bonusCurrency = () => Globals.Features('account.bonuses.bonusCurrency')

/** Empty where the server names no amount. */
function stakeOf({ data }: Entitlement, amounts: readonly Money[] = []): string {
  // An override of 0 counts as none and falls through to the listed amounts.
  const amount = data.freebetStakeOverride || amountIn(bonusCurrency(), amounts)
  // A list without a usable amount still shows a formatted zero. Only when there is neither an
  // override nor a list does the label stay empty.
  return amount || amounts.length ? formatMoney(amount ?? 0, { trimCents: true }) : ''
}

const casino = () => ({ background: 'freespin', cardLabel: Globals.translate('generic.casino') }) as const

/**
 * Insurance is replaced by its subtypes in the key, since each of them has a face of its own. A
 * kind without a builder does not compile.
 */
const contentByKind: Record<Exclude<EntitlementType, 'Insurance'> | InsuranceType, (entitlement: Entitlement) => Face> =
  {
    Freebet: (each) => ({ label: stakeOf(each, each.bonus.freebet?.bonusStakes), background: 'freebet' }),
    Deposit: (each) => ({ label: stakeOf(each, each.bonus.depositBonus?.maxDeposits), background: 'deposit' }),
    // A count of 0 gives an empty label, as a missing count does.
    freeSpin: ({ bonus }) => ({ label: String(bonus.freeSpin?.numSpins || ''), ...casino() }),
    bonusDeposit({ bonus }) {
      const [currency, amounts] = [bonusCurrency(), bonus.depositBonus?.maxDeposits]
      // An empty or missing list gives a bare '0' here, where stakeOf would give an empty text.
      const label = amounts?.length ? formatMoney(amountIn(currency, amounts) ?? 0, { currency, trimCents: true }) : '0'
      return { label, ...casino() }
    },
    oddsBoost: ({ bonus: { oddsBoost } }) => ({
      label: oddsBoost?.boostPercentage ? `${oddsBoost.boostPercentage}%` : '0',
      background: 'odds-boost',
    }),
    FULL_INSURANCE: () => ({ label: 'FULL', background: 'full_insurance' }),
    RESCUE_INSURANCE: () => ({ label: 'ACCA', background: 'acca-rescue', cardLabel: 'CASH' }),
    INSURANCE: ({ bonus }) => ({
      label: String(bonus.losingMultipleInsurance?.losingMultipleInsuranceCutLegs?.cutLegs ?? ''),
      background: 'insurance',
      cardLabel: 'FREE BET',
    }),
  }

function expiryLine(entitlement: Entitlement): string {
  const expiry = expiryOf(entitlement)
  // This comes before the test for a passed expiry, so a bonus of the history shows no line at
  // all, not even "expired".
  if (!expiry || isHistoric(entitlement)) return ''
  if (expiry.hasPassed) return Globals.translate('bonus_tile.historic_status_expired')
  return `${Globals.translate('bonus.expires')} ${expiry.days} ${expiry.days === 1 ? 'Day' : 'Days'}`
}

/** What a card shows; undefined for a bonus of no known kind. */
export function bonusCardData(entitlement: Entitlement): BonusCardData | undefined {
  const kind = entitlement.type === 'Insurance' ? entitlement.subType : entitlement.type
  // An insurance without a subtype ends here, and the card face then draws an empty box.
  if (!kind) return undefined
  // The key is in lower case: oddsBoost reads bonus_card.oddsboost.label.
  const name = Globals.translate(`bonus_card.${kind.toLowerCase()}.label`)
  return { ...contentByKind[kind](entitlement), name, expires: expiryLine(entitlement) }
}
