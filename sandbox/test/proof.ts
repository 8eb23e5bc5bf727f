interface Customer {
  accountId: number
  hlxGeoToken: string
}

/** What a device in Newark proves about where it is. */
export const proofOf = ({ accountId, hlxGeoToken }: Customer, licence: string, changes: object = {}) =>
  Buffer.from(
    JSON.stringify({
      licence,
      userId: String(accountId),
      geoToken: hlxGeoToken,
      reason: 'LOGGED_IN',
      lat: 40.73,
      lng: -74.17,
      at: Date.now(),
      nonce: String(Math.random()),
      ...changes,
    }),
  ).toString('base64url')
