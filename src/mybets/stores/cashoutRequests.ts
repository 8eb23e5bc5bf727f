import dayjs from 'dayjs'
import { toCents } from '@/core/bets/returns'
import type { RefusedError } from '@/core/errors'
import { serverNow } from '@/core/serverTime'
import { session } from '@/core/session'
import { is } from '@/core/wire/checks'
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
  /** The session has ended. */
  | { kind: 'ignored' }

/** Either may be missing. */
export type Thresholds = NonNullable<OpenBet['autocashout']>

async function send(
  request: () => Promise<{ status?: string; cashedOutAmount?: number }>,
  holds: () => Promise<boolean | 'unknown'>,
  amount = 0,
): Promise<Answer> {
  const outcome = await new CriticalRequest({
    send: request,
    verdict: ({ status }) => (status === 'SUCCESS' ? 'confirmed' : status ? 'refused' : 'unknown'),
    holds,
    recognisesCopies: true,
  }).run()

  switch (outcome.kind) {
    case 'confirmed':
      return { kind: 'done', amount: outcome.reply?.cashedOutAmount ?? amount, wasLost: !outcome.reply }
    case 'refused':
      return refusalAnswer(outcome.refusal)
    case 'unknown':
      void accountStore.fetchAccountBalance()
      return { kind: 'refused', status: 'ERROR', code: 'NOT_CONFIRMED', wasLost: true }
    default:
      return outcome
  }
}

function refusalAnswer({ body, errType, details, code, value }: RefusedError): Answer {
  const { status, rejectionCode, calculatedOfferAmount } = body
  return {
    kind: 'refused',
    status: is.code(status) ? status : 'REJECTED',
    code: is.code(rejectionCode) ? rejectionCode : errType || code || 'CASHOUT_EXPIRED',
    text: details || value,
    offer: is.money(calculatedOfferAmount) ? calculatedOfferAmount : undefined,
    wasLost: code === NOT_CARRIED_OUT,
  }
}

const findOpen = async ({ id }: OpenBet) => (await getOpenBets()).find((bet) => bet.id === id)

export function sendCashout(bet: OpenBet, amount: number, value: number, geolocationDetails: string): Promise<Answer> {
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

  async function holds() {
    const open = await findOpen(bet)
    if (open?.capturedStake === bet.capturedStake) return false
    if (open) {
      // The percentage is rounded. A stake further off was cashed out by another request.
      const offBy = Math.abs(open.capturedStake - request.remainingCapturedStake)
      return (amount < value && offBy <= bet.capturedStake * 0.01 + 0.01) || 'unknown'
    }
    const now = dayjs(serverNow())
    const settled = await getSettledBets(now.subtract(1, 'day').toISOString(), now.add(1, 'day').toISOString())
    const closed = settled.find(({ id }) => id === bet.id)
    // Once the bet is closed, nothing shows whether a partial cash-out came first.
    if (closed?.displayStatus !== 'CASHED' || amount < value) return 'unknown'
    // Another device or the automatic cash-out may have closed it, for another amount.
    return toCents(closed.payout) - toCents(bet.cashedOutAmount) === toCents(amount) || 'unknown'
  }

  return send(() => myBetsApi.cashoutBet(newRequestId(), request), holds, amount)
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

  async function holds() {
    const open = await findOpen(bet)
    if (!open) return 'unknown'
    const isSame = (key: keyof Thresholds) => toCents(open.autocashout?.[key]) === toCents(thresholds?.[key])
    return isSame('stopLoss') && isSame('stopWin')
  }

  return send(request, holds)
}
