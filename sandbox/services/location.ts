/*
 * Lets clients get a licence, hand in a proof of location and ask for a rough place beforehand.
 * The handlers only translate, since world.location issues licences and judges proofs.
 */
import { text } from '@sandbox/http/parameters'
import { service, type Service } from '@sandbox/http/service'

export const locationServices: readonly Service[] = [
  service({
    name: 'getGeocomplyLicence',
    at: 'GET public/geocomply/license',
    session: 'none',
    answer: ({ world }) => ({ license: world.location.issueLicence() }),
  }),
  service({
    name: 'getGeocomplyCheck',
    at: 'POST accounts/geocomply/check',
    session: 'needed',
    reads: { geocomplyResponse: text },
    answer({ world, session, params }) {
      const outcome = world.location.approve(session, params.geocomplyResponse)
      // A refusal is an ordinary reply with a reason. Past this line the outcome has `until`.
      if ('refusal' in outcome) return { reason: outcome.refusal }
      return { nextLocationTime: new Date(outcome.until).toISOString() }
    },
  }),
  service({
    name: 'locationPrecheck',
    at: 'GET root/geo/precheck',
    session: 'none',
    // The same place for everyone, whatever the request.
    answer: () => ({ userStateCode: 'NJ', userCountryCode: 'US' }),
  }),
]
