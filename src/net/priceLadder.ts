import { Globals } from '@/base/Globals'
import { isRecord } from '@/config/mergeLayers'
import { core } from '@/core'
import { moneyLine } from '@/core/bets/moneyLine'
import { devWarn } from '@/platform/devWarn'
import { sportsbookApi } from './sportsbookApi'

interface Rung {
  decimal: number
  fractional: string | number
  american?: string
}

type Price = number | string

const noPrice = '-'

const isRung = (value: unknown): value is Rung => isRecord(value) && typeof value.decimal === 'number'
const rungsOf = (value: unknown): Rung[] => (Array.isArray(value) ? value.filter(isRung) : [])

/** The server's price ladder, and price formatting per odds format. */
export class PriceLadder {
  private ladder: Rung[] = []
  private byDecimal = new Map<string, Rung>()

  constructor(private api: Pick<typeof sportsbookApi, 'getRootLadder'> = sportsbookApi) {}

  /** Never rejects: without a ladder only the lookups come up empty. */
  load = async (): Promise<void> => {
    try {
      const { PriceAdjustmentDetailsResponse: details, ladder, decimals } = await this.api.getRootLadder()
      this.ladder = rungsOf(details ? details.rootLadder : ladder)
      this.byDecimal = new Map(
        details
          ? this.ladder.map((rung) => [String(rung.decimal), rung])
          : Object.entries(isRecord(decimals) ? decimals : {}).filter((entry): entry is [string, Rung] =>
              isRung(entry[1]),
            ),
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

  getRootIndexFromDecimal(decimal: Price): Rung | undefined {
    const price = Number(decimal)
    if (!price || !this.byDecimal.size) return undefined
    const rung = this.byDecimal.get(String(decimal)) ??
      this.byDecimal.get(price.toFixed(2)) ?? { decimal: price, fractional: decimal }
    rung.american = this.getMoneyLine(decimal)
    return rung
  }

  getOddsByIndex(index: number): Rung | undefined {
    if (!this.ladder.length || index < 0) return undefined
    const rung = this.ladder[index] ?? { decimal: 0, fractional: 0 }
    rung.american = this.getMoneyLine(rung.decimal)
    return rung
  }
}

export const priceLadder = new PriceLadder()
