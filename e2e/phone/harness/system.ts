import {
  AccessibilityInfo,
  Alert,
  AppState,
  BackHandler,
  Image,
  Linking,
  PermissionsAndroid,
  Platform,
  ScrollView,
  View,
  type AlertButton,
  type AppStateStatus,
  type ViewProps,
} from 'react-native'
import { node } from './node'

interface ShownAlert {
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

/** The operating system's side of React Native's own modules. */
export const system = {
  /** The topmost last. */
  alerts: [] as ShownAlert[],
  /** What the app has had the screen reader say, and the labels of what it has moved it to. */
  announcements: [] as string[],
  /** URLs that the app has passed to other apps. */
  openedUrls: [] as string[],
  /** Whether the app took the key. */
  pressBackKey: (): boolean => backKey.all.toReversed().some((listener) => listener()),
  /** The link that starts the app. */
  startLink: null as string | null,
  openLink: (url: string): void => links.all.forEach((listener) => listener({ url })),
  setAppState(state: AppStateStatus): void {
    Object.assign(AppState, { currentState: state })
    for (const listener of appState.all) listener(state)
  },
  /** Tells the app so, and stops no request. */
  setNetwork: (type: 'wifi' | 'cellular' | 'unknown' | 'none'): void =>
    network.all.forEach((report) => report({ type, isConnected: type === 'wifi' || type === 'cellular' })),
}

let probesInternet = true

export const netInfo = {
  configure: ({ reachabilityShouldRun }: { reachabilityShouldRun: () => boolean }): void =>
    void (probesInternet = reachabilityShouldRun()),
  addEventListener(report: (state: object) => void) {
    if (probesInternet) console.error('The network package sends requests to a foreign server')
    report({ type: 'wifi', isConnected: true })
    return network.add('change', report).remove
  },
}

const screenSize = { width: 390, height: 844 }
/** Short, so that a list renders a few dozen rows. */
const rowSize = { ...screenSize, height: 30 }

interface Fiber {
  type: unknown
  return: Fiber | null
}

/** The preset's double of a native view. */
interface NativeView {
  props: ViewProps
  _reactInternals: Fiber
  layoutEvent?: ReturnType<typeof setImmediate>
}

const isInScrollView = ({ return: parent }: Fiber): boolean =>
  parent !== null && (parent.type === 'RCTScrollView' || isInScrollView(parent))

const sizeOf = (view: NativeView) => (isInScrollView(view._reactInternals) ? rowSize : screenSize)

/** Nothing is laid out here, but views are measured as on a device: at once when asked, and by an event once mounted. */
function installLayout(): void {
  const { measure, measureInWindow } = View.prototype as unknown as Record<'measure' | 'measureInWindow', jest.Mock>
  for (const method of [measure, measureInWindow])
    method.mockImplementation(function (this: NativeView, report: (...frame: number[]) => void) {
      const { width, height } = sizeOf(this)
      report(0, 0, width, height, 0, 0)
    })
  for (const { prototype } of [View, ScrollView])
    Object.assign(prototype, {
      componentDidMount(this: NativeView) {
        const event = { nativeEvent: { layout: { x: 0, y: 0, ...sizeOf(this) } }, persist() {} } as never
        if (this.props.onLayout) this.layoutEvent = setImmediate(() => this.props.onLayout?.(event))
      },
      componentWillUnmount(this: NativeView) {
        clearImmediate(this.layoutEvent)
      },
    })
}

export function installSystem(): void {
  installLayout()
  Alert.alert = (title, message, buttons) => {
    const shown = system.alerts[0]
    if (shown && Platform.OS === 'android') console.error(`Android drops the alert "${shown.title}" for "${title}"`)
    system.alerts.push({ title: title ?? '', message: message ?? '', buttons: buttons ?? [{ text: 'OK' }] })
  }
  Object.assign(AccessibilityInfo, {
    announceForAccessibilityWithOptions: (text: string) => void system.announcements.push(text),
    sendAccessibilityEvent: ({ props }: { props: { accessibilityLabel?: string } }) =>
      void system.announcements.push(props.accessibilityLabel ?? ''),
  })
  Object.assign(BackHandler, { addEventListener: backKey.add })
  Object.assign(AppState, { addEventListener: appState.add, currentState: 'active' })
  Object.assign(Linking, {
    addEventListener: links.add,
    canOpenURL: async () => true,
    getInitialURL: async () => system.startLink,
    openURL: async (url: string) => void system.openedUrls.push(url),
  })
  Object.assign(PermissionsAndroid, { request: async () => 'granted', check: async () => true })
  // The app's own native module.
  Object.assign(globalThis.expo.modules, { WebStorage: { clear: async () => node.clearWebStorage() } })
  // The preset's returns no promise.
  Object.assign(Image, {
    async getSize(_uri: string, report?: (width: number, height: number) => void) {
      report?.(390, 200)
      return { width: 390, height: 200 }
    },
  })
}
