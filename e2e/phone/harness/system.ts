import {
  Alert,
  AppState,
  BackHandler,
  Image,
  Linking,
  PermissionsAndroid,
  Platform,
  type AlertButton,
  type AppStateStatus,
} from 'react-native'

export interface ShownAlert {
  title: string
  message: string
  buttons: AlertButton[]
}

function listeners<Listener>() {
  const all: Listener[] = []
  const add = (_event: string, listener: Listener) => {
    all.push(listener)
    return { remove: () => void (all.includes(listener) && all.splice(all.indexOf(listener), 1)) }
  }
  return { all, add }
}

const backKey = listeners<() => boolean | null | undefined>()
const links = listeners<(event: { url: string }) => void>()
const appState = listeners<(state: AppStateStatus) => void>()
const network = listeners<(state: object) => void>()
const onWifi = { type: 'wifi', isConnected: true }

/** The operating system's side of React Native's own modules. */
export const system = {
  /** The topmost last. */
  alerts: [] as ShownAlert[],
  /** URLs that the app has passed to other apps. */
  openedUrls: [] as string[],
  /** Whether the app took the key. */
  pressBackKey: (): boolean => backKey.all.toReversed().some((listener) => listener()),
  openLink: (url: string): void => links.all.forEach((listener) => listener({ url })),
  setAppState(state: AppStateStatus): void {
    Object.assign(AppState, { currentState: state })
    for (const listener of appState.all) listener(state)
  },
  /** Tells the app so, and stops no request. */
  setOnline: (isOnline: boolean): void =>
    network.all.forEach((report) => report(isOnline ? onWifi : { type: 'none', isConnected: false })),
}

export const netInfo = {
  addEventListener(report: (state: object) => void) {
    report(onWifi)
    return network.add('change', report).remove
  },
}

export function installSystem(): void {
  Alert.alert = (title, message, buttons) => {
    const shown = system.alerts[0]
    if (shown && Platform.OS === 'android') console.error(`Android drops the alert "${shown.title}" for "${title}"`)
    system.alerts.push({ title: title ?? '', message: message ?? '', buttons: buttons ?? [{ text: 'OK' }] })
  }
  Object.assign(BackHandler, { addEventListener: backKey.add })
  Object.assign(AppState, { addEventListener: appState.add, currentState: 'active' })
  Object.assign(Linking, {
    addEventListener: links.add,
    canOpenURL: async () => true,
    openURL: async (url: string) => void system.openedUrls.push(url),
  })
  Object.assign(PermissionsAndroid, { request: async () => 'granted', check: async () => true })
  // The preset's returns no promise.
  Object.assign(Image, {
    async getSize(_uri: string, report?: (width: number, height: number) => void) {
      report?.(390, 200)
      return { width: 390, height: 200 }
    },
  })
}
