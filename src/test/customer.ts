import { Globals } from '@/base/Globals'
import { setCustomer } from '@/core/test/setCustomer'

/** Logs a customer in, with a segment, for this file's tests. */
export function logInCustomer(facts: { token: string; geoToken?: string }): void {
  beforeEach(() => {
    setCustomer({ accountId: 7, ...facts })
    Globals.install({
      codes: { segment: 'en-us-us-x-vel', locale: 'en-us-us', channelCode: 'MOBILE', channelId: 6 },
      texts: () => undefined,
      language: 'en-us',
      oddsType: 'DECIMAL',
    })
  })
  afterEach(() => setCustomer())
}
