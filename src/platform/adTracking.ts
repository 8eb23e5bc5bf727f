export interface AdTrackingService {
  /** "authorized", "denied", "restricted", or "unavailable" where the system has no such question. */
  requestPermission(): Promise<string>
  advertisingId(): Promise<string | undefined>
}

/** Where nobody can ask the customer, the answer is no. The app's shell may put a module that asks in this place. */
const noAdTracking: AdTrackingService = {
  requestPermission: async () => 'denied',
  advertisingId: async () => undefined,
}

/** Whether advertisers may recognise this device. */
export const adTracking = { service: noAdTracking }
