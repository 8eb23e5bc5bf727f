import { systemBetOf } from '@/core/bets/betTypes'
import { parlayPrice } from '@/core/bets/returns'
import type { EventNode } from '@/core/sports/EventNode'
import { nodeCache } from '@/core/sports/nodeCache'
import { oddsConverter } from '@/core/sports/oddsConverter'
import type { SelectionNode } from '@/core/sports/SelectionNode'
import { subscriptions } from '@/core/stream/subscriptions'
import type { ComboBoostRecord, SocialBetRecord } from '@/core/wire/wireSocial'

export interface ComboBoost extends Omit<ComboBoostRecord, 'id' | 'comboId'> {
  id: string
  comboId: string
}

export const comboBoostOf = (record: ComboBoostRecord): ComboBoost => ({
  ...record,
  id: String(record.id),
  comboId: String(record.comboId),
})

/** A leg of a shared bet. The names are those at placement, the price is live. */
export class SocialBetPart {
  readonly partNo: number
  readonly selectionName: string
  readonly marketName: string
  readonly eventName: string
  /** Undefined when it is no longer on offer. */
  readonly selection: SelectionNode | undefined

  constructor(record: SocialBetRecord['parts'][number]) {
    this.partNo = record.partNo
    this.selectionName = record.selectionName
    this.marketName = record.marketName
    this.eventName = record.eventName
    this.selection = nodeCache.getSelection(record.selectionId)
  }

  get event(): EventNode | undefined {
    return this.selection?.event
  }

  get odds(): string {
    return oddsConverter.convertDecimalTo(this.selection?.decimalOdds)
  }

  get suspended(): boolean {
    const { selection } = this
    return selection !== undefined && (selection.isSuspended || !selection.displayed || !selection.market?.isDisplayed)
  }
}

/** An open bet that its owner shares. */
export class SocialBet {
  /** Identifies the combination of selections: its chat room and its boost. */
  readonly comboId: string
  /** "MULTIPLE", "SYSTEM_3", "TRIXIE" and so on. */
  readonly type: string
  readonly parts: readonly SocialBetPart[]
  readonly _openBet: {
    id: string
    accountId: string
    comboId: string
    /** The accounts that have copied this combination. */
    comboRebetAccounts: readonly string[]
    totalPrice: number
  }

  constructor({ comboId, type, parts, _openBet }: SocialBetRecord) {
    this.comboId = String(comboId)
    this.type = type
    this.parts = parts.map((part) => new SocialBetPart(part))
    this._openBet = {
      id: String(_openBet.id),
      accountId: String(_openBet.accountId),
      comboId: this.comboId,
      comboRebetAccounts: (_openBet.comboRebetAccounts ?? []).map(String),
      totalPrice: _openBet.totalPrice,
    }
  }

  /** Of the first event; 0 when none is known. */
  get startTime(): number {
    const times = this.parts.flatMap(({ event }) => event?.eventTime || [])
    return times.length ? Math.min(...times) : 0
  }

  /** At the current prices; a dash while a leg has none. */
  get totalOdds(): string {
    const legs = this.parts.map(({ selection }) => ({ price: selection?.decimalOdds ?? 0 }))
    const isPriced = legs.length > 0 && legs.every(({ price }) => price > 1)
    return oddsConverter.convertDecimalTo(isPriced ? parlayPrice(legs, systemBetOf(this.type, legs.length)) : undefined)
  }

  get suspended(): boolean {
    return this.parts.some(({ suspended }) => suspended) || this.parts.every(({ selection }) => !selection)
  }

  /** Keeps the legs' markets live while the current page is shown. */
  subscribe(): void {
    for (const { selection } of this.parts) if (selection) subscriptions.events.subscribe(selection)
  }
}
