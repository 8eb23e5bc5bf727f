import { buildSettings } from '@/brand/buildSettings'
import type { LocationModule } from './geoLocationProof'

const place = { lat: 40.2206, lng: -74.7597 }

/** Fake proofs that only the sandbox accepts: they always say New Jersey. */
const sandboxModule: LocationModule = {
  async getLocationData({ licence, userId, geoToken, reason }) {
    const nonce = Math.random().toString(36).slice(2)
    const proof = { licence, userId, geoToken, reason, ...place, nonce }
    return btoa(JSON.stringify(proof)).replaceAll('+', '-').replaceAll('/', '_').replaceAll('=', '')
  },
  async requestPreCheckLocation({ url }) {
    // Stands in for a native module, so it sits below the app's transport and needs a timeout of its own.
    const controller = new AbortController()
    const timer = setTimeout(() => controller.abort(), 20_000)
    try {
      return await (await fetch(url, { signal: controller.signal })).json()
    } finally {
      clearTimeout(timer)
    }
  },
}

const missing = async (): Promise<never> => {
  throw new Error('This build has no location module')
}

/** Used when a build lacks the location service's own module. */
export const fallbackLocationModule: LocationModule =
  __DEV__ || buildSettings.sandbox ? sandboxModule : { getLocationData: missing, requestPreCheckLocation: missing }
