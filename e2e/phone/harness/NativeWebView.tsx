import { Component } from 'react'
import { Platform, View } from 'react-native'
import type { WebViewProps } from 'react-native-webview'
import { node } from './node'
import type { WebViewBrowser } from './WebViewBrowser'

/** Its web view grants a page all that the app has, and forgets only cookies. */
const isAndroid = Platform.OS === 'android'

const event = (nativeEvent: object) => ({ nativeEvent }) as never

/** The double of the web view package. `WebViewDriver` finds the page through the `browser` prop of its view. */
export class WebView extends Component<WebViewProps> {
  private browser: WebViewBrowser = node.openBrowser(
    {
      shouldLoad: (url) => this.props.onShouldStartLoadWithRequest?.({ url, isTopFrame: true } as never) ?? true,
      onLoadStart: (url) => this.props.onLoadStart?.(event({ url })),
      onDocumentStart: () => this.browser.run(this.props.injectedJavaScriptBeforeContentLoaded ?? ''),
      onLoad: (url) => {
        this.browser.run(this.props.injectedJavaScript ?? '')
        this.props.onLoad?.(event({ url }))
      },
      onHttpError: (statusCode) => this.props.onHttpError?.(event({ statusCode })),
      onDownload: (downloadUrl) => isAndroid || this.props.onFileDownload?.(event({ downloadUrl })),
      onError: () => this.props.onError?.(event({})),
      onMessage: (data, url) => this.browser.url && this.props.onMessage?.(event({ data, url })),
      onScriptError: (text) => console.error(`In the web view: ${text}`),
      grantsCamera: () => isAndroid || this.props.mediaCapturePermissionGrantType !== 'deny',
    },
    { isPrivate: this.props.incognito, keepsStorage: isAndroid || !this.props.incognito },
  )

  injectJavaScript(script: string): void {
    this.browser.run(script)
  }

  stopLoading(): void {
    this.browser.stop()
  }

  override componentDidMount(): void {
    const { source } = this.props
    if (source && 'html' in source) this.browser.show(source.html, source.baseUrl)
    else if (source) void this.browser.load(source.uri, { headers: { ...source.headers } })
  }

  override componentWillUnmount(): void {
    this.browser.close()
  }

  override render() {
    const { accessibilityLabel, onTouchStart } = this.props
    return <View {...{ accessibilityLabel, onTouchStart, browser: this.browser }} testID="web-view" />
  }
}
