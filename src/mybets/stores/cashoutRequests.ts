import dayjs from 'dayjs'
import { toCents } from '@/core/bets/returns'
import type { RefusedError } from '@/core/errors'
import { serverNow } from '@/core/serverTime'
import { session } from '@/core/session'
import { read } from '@/core/wire/readers'
import { CriticalRequest, NOT_CARRIED_OUT } from '@/net/CriticalRequest'
import { newRequestId } from '@/net/newRequestId'
import { myBetsApi } from '@/net/requests/myBets'
import { accountStore } from '@/session/account/accountStore'
import type { OpenBet } from './betRecords'
import { getOpenBets, getSettledBets } from './betRequests'

/** How a request ended. `wasLost`: no answer came, and the account's bets were read to find out. */
export type Answer =
  | { kind: 'done'; amount: number; wasLost: boolean }
  | { kind: 'refused'; status: string; code: string; text?: string; offer?: number; wasLost: boolean }

/** The session has ended first. In the customer's next one, `lookUp` finds out what has become of the request. */
export type LateAnswer = Answer | { kind: 'ignored'; lookUp: () => Promise<Answer> }

/** Either may be missing. */
export type Thresholds = NonNullable<OpenBet['autocashout']>

interface Request {
  send: () => Promise<{ status: string; cashedOutAmount?: number }>
  /** What another status than "SUCCESS" means. */
  otherStatus: 'refused' | 'unknown'
  /** A refusal may be that of a second copy, which the browser has sent by itself. */
  checksRefusal?: boolean
  /** Whether the account's bets show the change; undefined while they can't. */
  holds: () => Promise<boolean | 'unknown' | undefined>
  amount?: number
}

const lost = (code: string): Answer => ({ kind: 'refused', status: 'ERROR', code, wasLost: true })

async function send({ send: ask, otherStatus, checksRefusal, holds, amount = 0 }: Request): Promise<LateAnswer> {
  const outcome = await new CriticalRequest({
    send: ask,
    verdict: ({ status }) => (status === 'SUCCESS' ? 'confirmed' : otherStatus),
    holds,
    recognisesCopies: !checksRefusal,
  }).run()

  async function lookUp(): Promise<Answer> {
    const isHeld = await holds().catch(() => undefined)
    if (isHeld === true) return { kind: 'done', amount, wasLost: true }
    return lost(isHeld === false ? NOT_CARRIED_OUT : 'NOT_CONFIRMED')
  }

  switch (outcome.kind) {
    case 'confirmed':
      return { kind: 'done', amount: outcome.reply?.cashedOutAmount ?? amount, wasLost: !outcome.reply }
    case 'refused':
      return refusalAnswer(outcome.refusal)
    case 'unknown':
      void accountStore.fetchAccountBalance()
      return lost('NOT_CONFIRMED')
    default:
      return { kind: 'ignored', lookUp }
  }
}

function refusalAnswer({ body, errType, details, code, value }: RefusedError): Answer {
  const { status, rejectionCode, calculatedOfferAmount } = body
  return {
    kind: 'refused',
    status: read.code(status) ?? 'REJECTED',
    code: read.code(rejectionCode) ?? (errType || code || 'CASHOUT_EXPIRED'),
    text: details || value,
    offer: read.money(calculatedOfferAmount),
    wasLost: code === NOT_CARRIED_OUT,
  }
}

const findOpen = async ({ id }: OpenBet) => (await getOpenBets()).find((bet) => bet.id === id)

export function sendCashout(
  bet: OpenBet,
  amount: number,
  value: number,
  geolocationDetails: string,
): Promise<LateAnswer> {
  const cashOutPercentage = Math.round((toCents(amount) * 100) / toCents(value))
  const request = {
    accountId: Number(session.accountId),
    betId: bet.id,
    selectionId: bet.betParts[0]?.selectionId ?? 0,
    cashOutAmount: amount,
    fullCashOutAmount: value,
    cashOutPercentage,
    remainingCapturedStake: (toCents(bet.capturedStake) * (100 - cashOutPercentage)) / 10_000,
    geolocationDetails,
  }

  const isFull = amount === value
  const sentAt = dayjs(serverNow())

  async function holds() {
    const open = await findOpen(bet)
    if (open && (isFull || open.capturedStake === bet.capturedStake)) return false
    // The percentage is rounded. A stake further off was cashed out by another request.
    const offBy = open && Math.abs(open.capturedStake - request.remainingCapturedStake)
    if (offBy !== undefined) return offBy <= bet.capturedStake * 0.01 + 0.01 || 'unknown'
    const settled = await getSettledBets(sentAt.subtract(1, 'day').toISOString(), sentAt.add(1, 'day').toISOString())
    const closed = settled.find(({ id }) => id === bet.id)
    // It can take a moment to be listed.
    if (!closed) return undefined
    // Once the bet is closed, nothing shows whether a partial cash-out came first.
    if (!isFull || !closed.displayStatus) return 'unknown'
    if (closed.displayStatus !== 'CASHED') return false
    // Another device or the automatic cash-out may have closed it, for another amount.
    return !closed.payout || toCents(closed.payout) - toCents(bet.cashedOutAmount) === toCents(amount) || 'unknown'
  }

  return send({
    send: () => myBetsApi.cashoutBet(newRequestId(), request),
    otherStatus: 'refused',
    // Another tab may have sold the same part, but a bet can be sold whole only once.
    checksRefusal: isFull,
    holds,
    amount,
  })
}

/** Sets the automatic cash-out, or removes it when there are no thresholds. */
export function sendAutoCashout(bet: OpenBet, thresholds?: Thresholds, geolocationDetails = ''): Promise<LateAnswer> {
  const request = () =>
    thresholds
      ? myBetsApi.autoCashout({
          betId: bet.id,
          ...(geolocationDetails && { geolocationDetails }),
          autocashoutOptions: thresholds,
        })
      : myBetsApi.resetAutoCashout(bet.id)

  async function holds() {
    const open = await findOpen(bet)
    if (!open) return 'unknown'
    const isSame = (key: keyof Thresholds) => toCents(open.autocashout?.[key]) === toCents(thresholds?.[key])
    return isSame('stopLoss') && isSame('stopWin')
  }

  return send({ send: request, otherStatus: 'unknown', holds })
}
