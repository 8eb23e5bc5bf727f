/*
 * Picks one `LocationModule` on first import: an adapter around the native module if the app has
 * it, else `fallbackLocationModule`. Either way callers pass named fields and await a promise.
 */
import { NativeModules } from 'react-native'
import { fallbackLocationModule } from './locationStandIn'

interface ProofRequest {
  licence: string
  userId: string
  geoToken: string
  /** Why the proof is needed: "LOGGED_IN", "PLACE_BET" and so on. */
  reason: string
}

interface PreCheckService {
  url: string
  key: string
  secret: string
}

export interface DetectedPlace {
  userStateCode?: string
  userCountryCode?: string
}

/** The location service's module. Proofs are opaque: only the server can read them. */
export interface LocationModule {
  getLocationData(request: ProofRequest): Promise<string>
  requestPreCheckLocation(service: PreCheckService): Promise<DetectedPlace | undefined>
}

interface VendorModule {
  getLocationData(
    licence: string,
    userId: string,
    geoToken: string,
    reason: string,
    onFailure: (error: unknown) => void,
    onSuccess: (proof: string) => void,
  ): void
  requestPreCheckLocation(url: string, key: string, secret: string): Promise<DetectedPlace | undefined>
}

const vendor = NativeModules.GeoComplyModule as VendorModule | undefined

export const geoLocationProof: LocationModule = vendor
  ? {
      // The native method takes its failure callback before the success one, hence `reject` before
      // `resolve`; swapped, a proof would reject the promise.
      getLocationData: ({ licence, userId, geoToken, reason }) =>
        new Promise((resolve, reject) => vendor.getLocationData(licence, userId, geoToken, reason, reject, resolve)),
      // Already a promise, so only the fields are put in positional order, and a rejection passes
      // through to the caller.
      requestPreCheckLocation: ({ url, key, secret }) => vendor.requestPreCheckLocation(url, key, secret),
    }
  : fallbackLocationModule
