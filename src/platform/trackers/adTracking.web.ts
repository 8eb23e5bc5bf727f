import type { AdTrackingService } from './adTracking'

/** A browser has no way to ask the customer, so the answer is no. */
const service: AdTrackingService = {
  requestPermission: async () => 'denied',
  advertisingId: async () => undefined,
}

export const adTracking = { service }
