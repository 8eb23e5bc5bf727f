import { reaction } from 'mobx'
import type { PlaceRequest } from '@/core/bets/placeRequest'
import { config } from '@/core/config'
import { global } from '@/core/global'
import { toServerTime } from '@/core/serverTime'
import { storage } from '@/core/storage'
import { withTabLock } from '@/platform/tabLock'
import type { Bet } from './Bet'
import { getAccountBets, sendBets, type AccountBet, type PlaceAnswer } from './betRequests'
import { betslipInputs } from './betslipInputs'
import { includesBets, shareSelection } from './compareBets'
import { findBlocker, takeOffLostBonus } from './findBlocker'
import { findInAccount } from './findInAccount'
import { PlacementLog, type UnconfirmedPlacement } from './PlacementLog'
import { textOf } from './refusalTexts'

export type Outcome =
  /** `isEarlier`: the answer is to an earlier press, which may have had other bets. */
  | { kind: 'answer'; body: PlaceRequest; answer: PlaceAnswer; isEarlier: boolean }
  /** Sent, and may or may not be placed. */
  | { kind: 'unknown'; body: PlaceRequest }
  | { kind: 'notPlaced'; text: string; isWarning: boolean }

/** One press of the place button. */
export interface Press {
  bets: readonly Bet[]
  body: PlaceRequest
  /** Returns the reason to stop, or an empty text. Asked last, because the slip can change while the other checks run. */
  findChange(): string
}

const minute = 60_000
/** How long a request may still be on its way. Until then, a bet that is missing from the account proves nothing. */
const maxTransit = minute
/** How long the server may take to accept a bet, which it delays in play. */
const maxProcessing = 15_000
/** The server recognises a repeated body for ten minutes. */
const resendWindow = 9 * minute
/** Where the server's time was not known, the device's clock may have been this far ahead of it. */
const maxClockSkew = 24 * 60 * minute
const pollInterval = { min: 2_000, max: 30_000 }

const canResend = ({ sentAt }: UnconfirmedPlacement) => Math.abs(toServerTime(Date.now()) - sentAt) < resendWindow

const warning = (key: string): Outcome => ({ kind: 'notPlaced', text: textOf(key), isWarning: true })
const failure = (text: string): Outcome => ({ kind: 'notPlaced', text, isWarning: false })

interface Lookup {
  bets: readonly AccountBet[]
  /** As `performance.now()` counts it. */
  askedAt: number
}

/** When it was sent, even if the clock was ahead then and has been put right since. */
const sendingTime = ({ sentAt }: UnconfirmedPlacement) => Math.min(sentAt, toServerTime(Date.now()))

async function lookUp(placements: readonly UnconfirmedPlacement[]): Promise<Lookup> {
  const askedAt = performance.now()
  const from = Math.min(...placements.map(sendingTime)) - maxClockSkew
  return { bets: await getAccountBets(from, toServerTime(Date.now()) + maxClockSkew), askedAt }
}

/** It can no longer arrive. */
const isOverdue = (placement: UnconfirmedPlacement, { askedAt }: Lookup, log: PlacementLog) =>
  placement.isGivenUp || log.ageOf(placement, askedAt) >= maxTransit

/**
 * Sends bets so that none is paid twice. A placement without a clear answer is looked up in the account until its
 * result is known, and meanwhile nothing on its selections goes out except the very same body. Every press ends in an
 * outcome, unless the customer has logged out.
 */
export class BetPlacer {
  private readonly logs = new Map<number, PlacementLog>()
  private isPlacing = false
  /** Changes whenever a lookup in the background is superseded. */
  private pollId = 0
  private pollTimer: ReturnType<typeof setTimeout> | undefined

  constructor(private readonly report: (outcome: Outcome) => void) {
    reaction(
      () => !global.backgrounded && storage.storage && this.log,
      () => void this.poll(),
      { fireImmediately: true },
    )
  }

  /** The logged-in account's log. */
  private get log(): PlacementLog | undefined {
    const accountId = Number(config.session && config.accountId)
    if (accountId && !this.logs.has(accountId)) this.logs.set(accountId, new PlacementLog(accountId))
    return this.logs.get(accountId)
  }

  async place(press: Press): Promise<void> {
    const { log } = this
    if (log?.accountId !== press.body.accountId) return this.report(failure(textOf('betslip.session_ended')))
    this.isPlacing = true
    this.stopPolling()
    try {
      const outcome = await this.attempt(press, log)
      if (outcome && this.log === log) this.report(outcome)
    } finally {
      this.isPlacing = false
      void this.poll()
    }
  }

  private async attempt({ bets, body, findChange }: Press, log: PlacementLog): Promise<Outcome | undefined> {
    const blocker = await findBlocker(bets)
    if (blocker) return failure(blocker)

    const unconfirmed = (await log.list()).filter((placement) => shareSelection(placement.body, body))
    const repeated = unconfirmed.find((placement) => canResend(placement) && includesBets(body, placement.body))
    if (unconfirmed.length) {
      for (const placement of unconfirmed) log.follow(placement)
      let lookup: Lookup
      try {
        lookup = await lookUp(unconfirmed)
      } catch {
        return warning('betslip.unconfirmed.not_checked')
      }
      if (this.log !== log) return undefined
      if (unconfirmed.filter((placement) => this.reportIfPlaced(placement, lookup, log)).length) return undefined
      if (unconfirmed.some((placement) => placement !== repeated && !isOverdue(placement, lookup, log)))
        return warning('betslip.unconfirmed.pending')
    }

    if (this.log !== log) return undefined
    const change = takeOffLostBonus(bets) || findChange()
    if (change) return failure(change)
    let outcome: Outcome | undefined = warning('betslip.unconfirmed.pending')
    // What one tab stores reaches the others a moment later, so the log alone can't order two presses at once.
    await withTabLock(log.key, async () => {
      const placement = await log.open(repeated?.body ?? body, unconfirmed)
      if (placement) outcome = this.log === log ? await this.send(placement, log, repeated !== undefined) : undefined
    })
    return outcome
  }

  private async send(placement: UnconfirmedPlacement, log: PlacementLog, isEarlier: boolean) {
    const { body } = placement
    const answer = await sendBets({ ...body, geolocationDetails: betslipInputs.geolocationDetails ?? '' }).catch(() => {
      // It is no longer on its way, but the refusal may have been for the copy of one that the server is at work on.
      if (!isEarlier) log.hasten(placement, maxTransit - maxProcessing)
      return undefined
    })
    // After a logout it stays unconfirmed, and is looked up at the next login.
    if (!answer || this.log !== log) return { kind: 'unknown', body } satisfies Outcome
    // The refusal of a repeat says nothing about the first try.
    if (!isEarlier || !answer.isRefused) void log.close(placement, answer.ticket)
    this.report({ kind: 'answer', body, answer, isEarlier })
    return undefined
  }

  private reportIfPlaced(placement: UnconfirmedPlacement, lookup: Lookup, log: PlacementLog): boolean {
    // An older ticket may be from another device, so it counts only when no newer one can still arrive.
    const slack = isOverdue(placement, lookup, log) ? maxClockSkew : minute
    const answer = findInAccount(placement, lookup.bets, sendingTime(placement) - slack)
    if (!answer) return false
    void log.close(placement, answer.ticket)
    this.report({ kind: 'answer', body: placement.body, answer, isEarlier: true })
    return true
  }

  private stopPolling(): void {
    clearTimeout(this.pollTimer)
    this.pollId += 1
  }

  /** Only reads: bets are never sent without a press. */
  private async poll(): Promise<void> {
    this.stopPolling()
    const { log, pollId } = this
    if (!log || this.isPlacing || global.backgrounded) return
    const placements = await log.list()
    if (!placements.length) return
    const lookup = await lookUp(placements).catch(() => undefined)
    if (pollId !== this.pollId) return

    for (const placement of placements) {
      if (lookup && this.reportIfPlaced(placement, lookup, log)) continue
      if (lookup && isOverdue(placement, lookup, log)) {
        if (canResend(placement)) log.giveUp(placement)
        else void log.close(placement)
        if (!placement.isGivenUp) this.report(warning('betslip.unconfirmed.not_placed'))
      } else if (log.follow(placement) && !placement.isGivenUp) this.report({ kind: 'unknown', body: placement.body })
    }
    const age = Math.min(...placements.map((placement) => log.ageOf(placement, performance.now())))
    const delay = Math.min(Math.max(age / 4, pollInterval.min), pollInterval.max)
    this.pollTimer = setTimeout(() => void this.poll(), delay)
  }
}
