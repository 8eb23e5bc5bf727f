import type { ReactNode, Ref } from 'react'
import type { WebViewProps as NativeProps } from 'react-native-webview'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'

export type WebViewSource =
  /** https, or http on this machine. Browsers send no `headers`. */
  | { url: string; headers?: Record<string, string> }
  /** Write values into it with `scriptLiteral`. */
  | {
      html: string
      baseUrl?: string
      /**
       * For a provider's scripts, which need storage: the host of the web build that gives it to them in a browser. What
       * runs at one host can read each other's. Empty without one; then they keep nothing, and some don't work.
       */
      webHost?: string
      /** Phones load the URL, and the HTML then takes its page's place: WebKit gives some rights only to loaded pages. */
      loadsBaseUrl?: boolean
    }

export interface WebViewHandle {
  /** To the `appBridge.onMessage` listeners of the source's own page, and of no other. Call it from `onLoad` on. */
  post(message: unknown): void
}

export interface WebViewProps {
  /** A different URL or HTML string reloads the page; an equal one doesn't. */
  source: WebViewSource
  /** The accessible name. */
  title: string
  /**
   * Runs in the source's own page once it is parsed, and on phones in those that follow a URL source. A browser can't
   * inject into a page that it loaded by URL.
   */
  injectedScript?: string
  /** Only from the source's own page: the origin that the URL first led to, or the very document made from the HTML. */
  onMessage?: (data: string) => void
  /**
   * Once for each URL that the page moves on to, before it loads where the platform allows. Unless stopped, an app link
   * goes to the deep-link handler and a mail or phone link to the device.
   */
  onNavigate?: (url: string) => 'load' | 'stop'
  onLoad?: () => void
  /** The view shows the failure and a retry by itself. */
  onError?: () => void
  /** Shown in place of the spinner. */
  loading?: ReactNode
  allowsCamera?: boolean
  /** The app's black shows where the page sets no background. Other pages may count on a browser's white. */
  isTransparent?: boolean
  /** What the page stores lasts until the logout, so that a conversation goes on when it is opened again. */
  keepsStorage?: boolean
  /** A payment provider's page: in a browser it may open Apple Pay and Google Pay, and its frames may lead it on. */
  isCheckout?: boolean
  phoneOptions?: Pick<
    NativeProps,
    | 'userAgent'
    | 'scrollEnabled'
    | 'ignoreSilentHardwareSwitch'
    | 'mediaPlaybackRequiresUserAction'
    | 'setSupportMultipleWindows'
    | 'javaScriptCanOpenWindowsAutomatically'
  >
  /** Fills its parent by default. */
  style?: ThemedStyleProp
  ref?: Ref<WebViewHandle>
}

/** What `WebView` passes to the platform's frame, which remounts for each source and each retry. */
export interface PageFrameProps extends WebViewProps {
  /** The server has answered, though the page may still be loading. */
  onAnswer: () => void
  onLoad: () => void
  onError: () => void
  /** The page may be missing, which a browser doesn't tell for sure. */
  onMaybeFailed: () => void
}
