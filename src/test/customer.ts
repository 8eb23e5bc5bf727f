import { Globals } from '@/base/Globals'
import { sessionState } from '@/base/sessionState'

/** Logs a customer in, with a segment, for this file's tests. */
export function logInCustomer(facts: { sessionToken: string; hlxGeoToken?: string }): void {
  beforeEach(() => {
    sessionState.set({ accountId: '7', ...facts })
    Globals.install({
      codes: { segment: 'en-us-us-x-vel', locale: 'en-us-us', channelCode: 'MOBILE', channelId: 6 },
      texts: () => undefined,
      language: 'en-us',
      oddsType: 'DECIMAL',
    })
  })
  afterEach(() => sessionState.clear())
}
