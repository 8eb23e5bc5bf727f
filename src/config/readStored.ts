import { devWarn } from '@/platform/devWarn'
import { storage } from '@/platform/storage'

/** A stored text, empty when there is none. A device that fails to read counts as one that stored nothing. */
export async function readStored(key: string): Promise<string> {
  try {
    return (await storage.getItem(key)) ?? ''
  } catch (error) {
    devWarn(`"${key}" could not be read from the device`, error)
    return ''
  }
}
