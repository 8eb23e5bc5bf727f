import type { PlaceRequest } from '@/core/bets/placeRequest'
import { bonuses } from '@/core/bonuses/bonuses'
import { storage, type KeyValueStorage } from '@/core/storage'
import { devWarn } from '@/platform/devWarn'

const storageKey = 'betslip.unanswered'
/** A minute less than the operator remembers a body it has placed. */
const memory = 9 * 60_000

type BetBody = PlaceRequest['bets']['bet'][number]

/** What is bet on, in any order. */
const pickOf = ({ type, parts }: BetBody): string =>
  [type, ...parts.betPart.map(({ selectionId }) => selectionId).toSorted()].join()

/** Nothing for a bonus that is gone: the bet that nobody has confirmed may have used it up. */
const bonusOf = (bet: BetBody): number | undefined =>
  bonuses.offers.find(({ data }) => 'accountBonusId' in bet && data.accountBonusId === bet.accountBonusId)?.data
    .accountBonusId

/** Equal for bets that are the same to the customer, whatever their prices have become. */
const keyOf = (bet: BetBody): string =>
  JSON.stringify([
    pickOf(bet),
    bet.winType,
    bet.stake.amount,
    bonusOf(bet),
    'buildABet' in bet,
    bet.parts.betPart.map((part) => 'teaserAdjust' in part && part.teaserAdjust)[0],
  ])

export const betKeys = ({ bets }: PlaceRequest): string[] => bets.bet.map(keyOf)

/** A free bet without money beside it leaves the slip as soon as it is used up. */
const isSpent = (bet: BetBody): boolean => !Number(bet.stake.amount) && bonusOf(bet) === undefined

/** An earlier version of the app may have stored other bodies. */
function isBody(value: unknown): value is PlaceRequest {
  try {
    const body = value as PlaceRequest
    return betKeys(body).length > 0 && Number.isFinite(body.reqId) && Number.isFinite(body.accountId)
  } catch {
    return false
  }
}

/**
 * Bodies that were sent and not answered. The operator places a repeated body once, so the same bets go out again with
 * the same body, even after a restart.
 */
class UnansweredBets {
  private bodies: PlaceRequest[] = []
  /** Bets of which the customer was told that they may be placed already. */
  private doubted = ''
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

  /**
   * A body that can be sent once more in place of this one, as the operator places it only once: all its bets are still
   * wanted. Bets of this one that it does not hold have to wait.
   */
  async find(body: PlaceRequest): Promise<PlaceRequest | undefined> {
    const wanted = betKeys(body)
    const isWanted = (bet: BetBody) => wanted.includes(keyOf(bet))
    const bodies = await this.leftFor(body.accountId)
    return bodies.find(
      (earlier) =>
        this.isFresh(earlier) &&
        earlier.bets.bet.some(isWanted) &&
        earlier.bets.bet.every((bet) => isWanted(bet) || isSpent(bet)),
    )
  }

  /**
   * May one of these bets be placed already, in another slip or with another stake? Said once: whoever presses again has
   * looked at the open bets and wants it all the same.
   */
  async mayDouble(body: PlaceRequest): Promise<boolean> {
    const picks = body.bets.bet.map(pickOf)
    const bodies = await this.leftFor(body.accountId)
    const doubtful = bodies.filter((earlier) => earlier.bets.bet.some((bet) => picks.includes(pickOf(bet))))
    const content = betKeys(body).join()
    const isNews = doubtful.length > 0 && this.doubted !== content
    this.doubted = isNews ? content : ''
    for (const earlier of doubtful) if (!this.isFresh(earlier)) await this.forget(earlier)
    return isNews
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
