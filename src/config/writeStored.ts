import { devWarn } from '@/platform/devWarn'
import { storage } from '@/platform/storage'

/** Stores a string on the device. Resolves with whether it will be there at the next start. */
export async function writeStored(key: string, value: string): Promise<boolean> {
  try {
    await storage.setItem(key, value)
    return true
  } catch (error) {
    devWarn(`"${key}" is not stored`, error)
    return false
  }
}
