import { Linking } from 'react-native'
import { devWarn } from './devWarn'

/** Schemes that may be opened in another app. Everything else (scripts, files, intents) is refused. */
const outsideSchemes = ['https:', 'http:', 'mailto:', 'tel:']

/** Opens a URL in the browser, mail app or dialer. The only way out of the app. */
export function openOutside(address: string): void {
  let link: URL
  try {
    link = new URL(address)
  } catch {
    return devWarn('An address that can not be read was not opened')
  }
  if (!outsideSchemes.includes(link.protocol))
    return devWarn('An address of a scheme that is not opened', link.protocol)
  Linking.openURL(link.href).catch((error: unknown) => devWarn('No app of the device opens this address', error))
}
