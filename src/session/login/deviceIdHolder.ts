import { device } from '@/platform/device'

/** Goes with every login. Empty until the platform has answered, which no login waits for. */
export const deviceIdHolder = {
  deviceId: '',
  async load(): Promise<void> {
    deviceIdHolder.deviceId = await device.uniqueId()
  },
}
