import { Linking } from 'react-native'
import { devWarn } from '@/platform/devWarn'

/** Schemes that may be opened in another app. Everything else (scripts, files, intents) is refused. */
const outsideSchemes = ['https:', 'http:', 'mailto:', 'tel:']

/** Opens a URL in the browser, mail app or dialer. The only way out of the app. */
export function openOutside(target: string): void {
  let link: URL
  try {
    link = new URL(target)
  } catch {
    return devWarn('Refused an invalid URL')
  }
  if (!outsideSchemes.includes(link.protocol)) return devWarn('Refused a URL with a disallowed scheme', link.protocol)
  Linking.openURL(link.href).catch((error: unknown) => devWarn('No installed app can open this URL', error))
}
