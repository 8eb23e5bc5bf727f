import { myBetsClassicApi } from '@/net/requests/myBets'
import { parseOpenBet, parseSettledBet, type OpenBet, type SettledBet } from './betRecords'

export async function getOpenBets(): Promise<readonly OpenBet[]> {
  const { Bets } = await myBetsClassicApi.getOpenBets('false')
  return (Bets?.bet ?? []).filter(({ betStatus }) => ['ACCEPTED', 'PENDING', ''].includes(betStatus)).map(parseOpenBet)
}

/** Both times are ISO 8601. */
export async function getSettledBets(from: string, to: string): Promise<readonly SettledBet[]> {
  const { Bets } = await myBetsClassicApi.getClosedBets(from, to)
  return (Bets?.bet ?? []).map(parseSettledBet)
}
