import { Linking } from 'react-native'

/** Links with the app's own scheme, and web links that the system passes to the app. */
export function watchLinks(report: (link: string) => void): void {
  Linking.addEventListener('url', ({ url }) => report(url))
}

/** The link that started the app, if one did. */
export const startLink = async (): Promise<string | null> => (await Linking.getInitialURL()) ?? null
