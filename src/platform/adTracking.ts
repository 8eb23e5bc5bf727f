export interface AdTrackingService {
  /** "authorized", "denied", "restricted", or "unavailable" where the system has no such prompt. */
  requestPermission(): Promise<string>
  advertisingId(): Promise<string | undefined>
}

/** Without a way to ask the customer, the answer is no. The native shell may install a module that asks. */
const noAdTracking: AdTrackingService = {
  requestPermission: async () => 'denied',
  advertisingId: async () => undefined,
}

/** Whether advertisers may recognise this device. */
export const adTracking = { service: noAdTracking }
