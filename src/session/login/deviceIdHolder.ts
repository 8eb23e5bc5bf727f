import { device } from '@/platform/device'

/** Sent with every login. Empty until the platform has answered; a login does not wait for it. */
export const deviceIdHolder = {
  deviceId: '',
  async load(): Promise<void> {
    deviceIdHolder.deviceId = await device.uniqueId()
  },
}
