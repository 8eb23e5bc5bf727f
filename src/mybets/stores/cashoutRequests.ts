import dayjs from 'dayjs'
import { sessionState } from '@/base/sessionState'
import { toCents } from '@/core/bets/returns'
import type { RefusedError } from '@/core/errors'
import { isCode, isMoney } from '@/core/wire/checks'
import { CriticalRequest } from '@/net/CriticalRequest'
import type { CashoutOutcome } from '@/net/replies/myBets'
import { myBetsApi } from '@/net/requests/myBets'
import { accountStore } from '@/session/account/accountStore'
import type { OpenBet } from './betRecords'
import { getOpenBets, getSettledBets } from './betRequests'

/** How a request ended. `wasLost`: no answer came, and the account's bets were read to find out. */
export type Answer =
  | { kind: 'done'; amount: number; wasLost: boolean }
  | { kind: 'refused'; status: string; code: string; text?: string; offer?: number; wasLost: boolean }
  /** The session has ended. */
  | { kind: 'ignored' }

export interface Thresholds {
  stopLoss: number
  stopWin: number
}

/** What the account shows after a lost answer: that the request was carried out, or else a rejection code. */
type Finding = 'DONE' | 'NOT_CARRIED_OUT' | 'BET_CLOSED' | 'NOT_CONFIRMED'

export const lookUpTiming = { pause: 2000, limit: 8000 }

/** The server may still be working on the request, and the connection that lost the answer may still be down. */
async function keepLookingUp(lookUp: () => Promise<Finding>): Promise<Finding> {
  const isCurrent = sessionState.mark()
  const end = Date.now() + lookUpTiming.limit
  let finding: Finding | undefined
  for (;;) {
    finding = await lookUp().catch(() => undefined)
    if ((finding && finding !== 'NOT_CARRIED_OUT') || Date.now() >= end) break
    await new Promise((resolve) => setTimeout(resolve, lookUpTiming.pause))
    if (!isCurrent()) break
  }
  return finding ?? 'NOT_CONFIRMED'
}

async function send<Reply extends { status?: string }>(
  request: () => Promise<Reply>,
  lookUp: () => Promise<Finding>,
  amount = 0,
): Promise<Answer> {
  let finding = 'NOT_CONFIRMED' as Finding
  const outcome = await new CriticalRequest({
    send: request,
    verdict: ({ status }) => (status === 'SUCCESS' ? 'confirmed' : status ? 'refused' : 'unknown'),
    async reload() {
      finding = await keepLookingUp(lookUp)
      void accountStore.fetchAccountBalance()
    },
  }).run()

  switch (outcome.kind) {
    case 'confirmed':
      return { kind: 'done', amount: (outcome.reply as CashoutOutcome).cashedOutAmount ?? amount, wasLost: false }
    case 'refused':
      return refusalAnswer(outcome.refusal)
    case 'unknown':
      return finding === 'DONE'
        ? { kind: 'done', amount, wasLost: true }
        : { kind: 'refused', status: 'ERROR', code: finding, wasLost: true }
    default:
      return outcome
  }
}

function refusalAnswer({ body, errType, details, code, value }: RefusedError): Answer {
  const { status, rejectionCode, calculatedOfferAmount } = body
  return {
    kind: 'refused',
    status: isCode(status) ? status : 'REJECTED',
    code: isCode(rejectionCode) ? rejectionCode : errType || code || 'CASHOUT_EXPIRED',
    text: details || value,
    offer: isMoney(calculatedOfferAmount) ? calculatedOfferAmount : undefined,
    wasLost: false,
  }
}

const findOpen = async ({ id }: OpenBet) => (await getOpenBets()).find((bet) => bet.id === id)

export function sendCashout(bet: OpenBet, amount: number, value: number, geolocationDetails: string): Promise<Answer> {
  const cashOutPercentage = Math.round((toCents(amount) * 100) / toCents(value))
  const request = {
    accountId: Number(sessionState.accountId),
    betId: bet.id,
    selectionId: bet.betParts[0]?.selectionId ?? 0,
    cashOutAmount: amount,
    fullCashOutAmount: value,
    cashOutPercentage,
    remainingCapturedStake: (toCents(bet.capturedStake) * (100 - cashOutPercentage)) / 10_000,
    geolocationDetails,
  }

  async function lookUp(): Promise<Finding> {
    const open = await findOpen(bet)
    if (open?.capturedStake === bet.capturedStake) return 'NOT_CARRIED_OUT'
    if (open) {
      // The percentage is rounded. A stake further off was cashed out by another request.
      const offBy = Math.abs(open.capturedStake - request.remainingCapturedStake)
      return amount < value && offBy <= bet.capturedStake * 0.01 + 0.01 ? 'DONE' : 'NOT_CONFIRMED'
    }
    // A day either way, as the device's clock may be off.
    const settled = await getSettledBets(dayjs().subtract(1, 'day').toISOString(), dayjs().add(1, 'day').toISOString())
    const closed = settled.find(({ id }) => id === bet.id)
    // Once the bet is closed, nothing shows whether a partial cash-out came first.
    if (!closed || amount < value) return 'NOT_CONFIRMED'
    if (closed.displayStatus !== 'CASHED') return 'BET_CLOSED'
    // The automatic cash-out may have closed it, for another amount.
    return bet.autocashout && toCents(closed.payout) !== toCents(amount) ? 'NOT_CONFIRMED' : 'DONE'
  }

  return send(() => myBetsApi.cashoutBet(request), lookUp, amount)
}

/** Sets the automatic cash-out, or removes it when there are no thresholds. */
export function sendAutoCashout(bet: OpenBet, thresholds?: Thresholds, geolocationDetails = ''): Promise<Answer> {
  const request = () =>
    thresholds
      ? myBetsApi.autoCashout({
          betId: bet.id,
          ...(geolocationDetails && { geolocationDetails }),
          autocashoutOptions: thresholds,
        })
      : myBetsApi.resetAutoCashout(bet.id)

  async function lookUp(): Promise<Finding> {
    const open = await findOpen(bet)
    if (!open) return 'BET_CLOSED'
    const isSame = (key: keyof Thresholds) => toCents(open.autocashout?.[key]) === toCents(thresholds?.[key])
    return isSame('stopLoss') && isSame('stopWin') ? 'DONE' : 'NOT_CARRIED_OUT'
  }

  return send(request, lookUp)
}
