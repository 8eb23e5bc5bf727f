import { device } from '@/platform/device'
import { devWarn } from '@/platform/devWarn'

/** Goes with every login. Empty until the platform has answered, which no login waits for. */
export const deviceIdHolder = { deviceId: '' }

device.uniqueId().then(
  (id) => void (deviceIdHolder.deviceId = id),
  (error: unknown) => devWarn('The device has no id', error),
)
