/*
 * Renders an open bet from the history, first without and then with a marketplace button, to check
 * when validation is requested and what the button receives.
 */
import { render, screen, waitFor } from '@testing-library/react'
import { BetHistoryItem } from '@/mybets/history/BetHistoryItem'
import { parseOpenBet } from '@/mybets/stores/betRecords'
import { serverBet } from '@/mybets/test/bets'
import { myBetsApi } from '@/net/requests/myBets'
import { marketplace } from '@/platform/nativeModules/marketplace'

jest.mock('@/platform/secureStorage')

const show = () => render(<BetHistoryItem bet={parseOpenBet(serverBet({ id: 9 }))} kind="open" />)

test('a bet can be sold only with the marketplace, which hears whether this one may be', async () => {
  const validate = jest.spyOn(myBetsApi, 'validateBetswapOpenBets').mockResolvedValue({ 9: { isValid: false } })
  show().unmount()
  expect(validate).not.toHaveBeenCalled()

  marketplace.BSKButton = ({ config }) => `${config.betId} ${config.disabled ? 'stays' : 'for sale'}`
  show()
  await waitFor(() => screen.getByText(/9 stays/))
})
