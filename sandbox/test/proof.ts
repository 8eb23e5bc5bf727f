/**
 * Encodes a customer's location details as base64url JSON with a new nonce for each call;
 * `changes` comes last and can therefore override any field.
 */
interface Customer {
  accountId: number
  hlxGeoToken: string
}

/** The location proof of a device in Newark. */
export const proofOf = ({ accountId, hlxGeoToken }: Customer, licence: string, changes: object = {}) =>
  Buffer.from(
    JSON.stringify({
      licence,
      userId: String(accountId),
      geoToken: hlxGeoToken,
      reason: 'LOGGED_IN',
      lat: 40.73,
      lng: -74.17,
      nonce: String(Math.random()),
      ...changes,
    }),
  ).toString('base64url')
