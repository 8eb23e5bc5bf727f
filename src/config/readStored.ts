import { devWarn } from '@/platform/devWarn'
import { storage } from '@/platform/storage'

/** A stored string; empty when it is missing or storage can't be read. */
export async function readStored(key: string): Promise<string> {
  try {
    return (await storage.getItem(key)) ?? ''
  } catch (error) {
    devWarn(`"${key}" could not be read from the device`, error)
    return ''
  }
}
