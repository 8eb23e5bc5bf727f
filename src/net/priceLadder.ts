import { Globals } from '@/base/Globals'
import { core } from '@/core'
import { moneyLine } from '@/core/bets/moneyLine'
import { devWarn } from '@/platform/devWarn'
import type { Rung } from './replies/sports'
import { sportsbookApi } from './sportsbookApi'

type LadderRung = Rung & { american?: string }
type Price = number | string

const noPrice = '-'

/** The server's price ladder, and price formatting per odds format. */
export class PriceLadder {
  private ladder: readonly LadderRung[] = []
  private byDecimal = new Map<string, LadderRung>()

  constructor(private api: Pick<typeof sportsbookApi, 'getRootLadder'> = sportsbookApi) {}

  /** Never rejects: without a ladder only the lookups come up empty. */
  load = async (): Promise<void> => {
    try {
      const { PriceAdjustmentDetailsResponse: details, ladder, decimals } = await this.api.getRootLadder()
      this.ladder = details?.rootLadder ?? ladder
      this.byDecimal = new Map(
        details ? this.ladder.map((rung) => [String(rung.decimal), rung]) : Object.entries(decimals),
      )
    } catch (error) {
      devWarn('The price ladder could not be loaded', error)
    }
  }

  getMoneyLine(decimal: Price): string {
    const price = Number(decimal)
    if (Number.isNaN(price) || price === 1) return noPrice
    return moneyLine(price, Boolean(Globals.Features('odds.americanRoundDown')))
  }

  convertTo(value: Price, format: string = Globals.oddsType): string {
    return core.sports.oddsConverter.convertDecimalTo(value, format)
  }

  /** 0 means no price, in both formats. */
  toDecimalFromAmerican(american: Price): string {
    const price = Number(american)
    if (!price) return '0.00'
    return (price > 0 ? price / 100 + 1 : 100 / -price + 1).toFixed(2)
  }

  getFractional(decimal: number): string {
    return core.sports.oddsConverter.getFractional(decimal.toFixed(1))
  }

  getRootIndexFromDecimal(decimal: Price): LadderRung | undefined {
    const price = Number(decimal)
    if (!price || !this.byDecimal.size) return undefined
    const rung = this.byDecimal.get(String(decimal)) ??
      this.byDecimal.get(price.toFixed(2)) ?? { decimal: price, fractional: decimal }
    rung.american = this.getMoneyLine(decimal)
    return rung
  }

  getOddsByIndex(index: number): LadderRung | undefined {
    if (!this.ladder.length || index < 0) return undefined
    const rung = this.ladder[index] ?? { decimal: 0, fractional: 0 }
    rung.american = this.getMoneyLine(rung.decimal)
    return rung
  }
}

export const priceLadder = new PriceLadder()
