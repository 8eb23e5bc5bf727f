import { devWarn } from '../../platform/devWarn'
import type { PlaceRequest } from '../bets/placeRequest'
import { storage, type KeyValueStorage } from '../storage'

const storageKey = 'betslip.unanswered'
/** A minute less than the operator remembers a body it has placed. */
const memory = 9 * 60_000

/** The same bets with the same stakes, whatever their prices have become. */
export const contentOf = ({ accountId, bets }: PlaceRequest): string =>
  JSON.stringify([
    accountId,
    bets.bet.map(({ type, winType, stake, parts, ...bet }) => [
      type,
      winType,
      stake,
      'accountBonusId' in bet && bet.accountBonusId,
      parts.betPart.map((part) => [part.selectionId, 'teaserAdjust' in part && part.teaserAdjust]),
    ]),
  ])

const isBody = (value: unknown): value is PlaceRequest =>
  typeof value === 'object' && value !== null && 'reqId' in value && 'bets' in value && 'accountId' in value

/**
 * Bodies that were sent and not answered. The operator places a repeated body once, so the same bets go out again with
 * the same body, even after a restart.
 */
class UnansweredBets {
  private bodies: PlaceRequest[] = []
  private source: KeyValueStorage | undefined
  private reading = Promise.resolve()

  /** Those that an earlier run of the app has left for this account. */
  async leftFor(accountId: number): Promise<readonly PlaceRequest[]> {
    if (this.source !== storage.storage) {
      this.source = storage.storage
      this.reading = this.read(this.source)
    }
    await this.reading
    return this.bodies.filter((body) => body.accountId === accountId)
  }

  /** The body with which these bets were tried before. */
  async find(body: PlaceRequest): Promise<PlaceRequest | undefined> {
    const bodies = await this.leftFor(body.accountId)
    return bodies.find((earlier) => contentOf(earlier) === contentOf(body))
  }

  /** Would the operator still know it? Sent later, it would be placed a second time. */
  isFresh = ({ reqId }: PlaceRequest): boolean => Math.abs(Date.now() - reqId) < memory

  async keep(body: PlaceRequest): Promise<void> {
    await this.forget(body, [body])
  }

  async forget(body: PlaceRequest, kept: PlaceRequest[] = []): Promise<void> {
    this.bodies = [...this.bodies.filter(({ reqId }) => reqId !== body.reqId), ...kept]
    try {
      if (this.bodies.length) await storage.storage.setItem(storageKey, JSON.stringify(this.bodies))
      else await storage.storage.removeItem(storageKey)
    } catch (error) {
      devWarn('Bets without an answer could not be stored', error)
    }
  }

  private async read(source: KeyValueStorage): Promise<void> {
    try {
      const stored: unknown = JSON.parse((await source.getItem(storageKey)) ?? '[]')
      if (Array.isArray(stored)) this.bodies.push(...stored.filter(isBody))
    } catch (error) {
      devWarn('Bets without an answer could not be read', error)
    }
  }
}

export const unansweredBets = new UnansweredBets()
