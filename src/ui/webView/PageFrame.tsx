import { randomUUID } from 'expo-crypto'
import { useEffect, useImperativeHandle, useLayoutEffect, useMemo, useRef, useState } from 'react'
import { WebView as NativeWebView } from 'react-native-webview'
import { session } from '@/core/session'
import { pageBridgeScript, scriptLiteral } from '@/core/wire/pageBridge'
import { activity } from '@/platform/input/activity'
import { addBackKeyHandler } from '@/platform/input/backKey'
import { clearWebStorage, keepsInOrdinaryView } from '@/platform/webStorage'
import { PageChannel } from './PageChannel'
import { saveDownload } from './saveDownload'
import type { PageFrameProps } from './webViewTypes'

/**
 * Android's web view grants every page what the app itself may do, and asks the system for the rest. Only the page itself
 * runs this, not the frames in it.
 */
const refuseCamera = `
  if (window.MediaDevices)
    MediaDevices.prototype.getUserMedia = async () => {
      throw new DOMException('Permission denied', 'NotAllowedError')
    }
  delete Navigator.prototype.getUserMedia
  delete Navigator.prototype.webkitGetUserMedia
  true`

/** Runs again for the new page, which has defined the bridge by then. */
const replacePage = (url: string, html: string) => `
  if (!window.appBridge && location.href === ${scriptLiteral(url)}) {
    document.open()
    document.write(${scriptLiteral(html)})
    document.close()
  }
`

/** The device's web view. Features use `WebView`. */
export function PageFrame(props: PageFrameProps) {
  const { source, title, injectedScript, allowsCamera, isTransparent, keepsStorage, phoneOptions, ref } = props
  const { onAnswer, onLoad, onError } = props
  const view = useRef<NativeWebView<object>>(null)
  const [channel] = useState(() => new PageChannel(source, randomUUID(), props))
  useLayoutEffect(() => channel.setHandlers(props))
  const [nativeSource, script] = useMemo(() => {
    const bridge = pageBridgeScript()
    if ('url' in source) return [{ uri: source.url, headers: source.headers }, bridge + (injectedScript ?? '')]
    const { baseUrl, loadsBaseUrl } = source
    const html = channel.html(injectedScript)
    return baseUrl && loadsBaseUrl
      ? [{ uri: baseUrl }, replacePage(baseUrl, html) + bridge]
      : [{ html, baseUrl }, bridge]
  }, [channel])

  // Checked in the page: it may have moved on since its last report.
  const atOrigin = (script: string) =>
    channel.origin ? `if (location.origin === ${scriptLiteral(channel.origin)}) {\n${script}\n}` : script
  const run = (script: string) => view.current?.injectJavaScript(`${script};true`)

  useImperativeHandle(ref, () => ({
    post(message) {
      // Not by a name that a later page could define too: it would be handed the message.
      const receiver = channel.mark ? `window[${scriptLiteral(channel.mark)}]` : 'window.appBridge?.receive'
      run(atOrigin(`${receiver}?.(${scriptLiteral(message)})`))
    },
  }))

  useEffect(() => {
    if (!keepsStorage) return undefined
    const isCurrent = session.mark()
    // Open at the logout, it may have written after all had been deleted. After a login, others need what they keep.
    return () => void (isCurrent() || session.isLoggedIn || clearWebStorage())
  }, [])

  const [isFullscreen, setFullscreen] = useState(false)
  useEffect(() => {
    if (!isFullscreen) return undefined
    // The app's window has the key again, and would change its page behind the video.
    return addBackKeyHandler(() => {
      run('document.exitFullscreen()')
      // Should the page not answer, the next press goes its usual way.
      setFullscreen(false)
      return true
    })
  }, [isFullscreen])

  return (
    <NativeWebView<object>
      ref={view}
      accessibilityLabel={title}
      source={nativeSource}
      // Whatever is not listed here, the library would open outside the app without asking.
      originWhitelist={['*']}
      injectedJavaScript={`${script};true`}
      injectedJavaScriptBeforeContentLoaded={allowsCamera ? undefined : refuseCamera}
      onMessage={({ nativeEvent }) => {
        const message = channel.receive(nativeEvent.data, nativeEvent.url)
        if (message?.appBridge === 'navigate' && channel.allows(message.url))
          run(`location.href = ${scriptLiteral(message.url)}`)
        if (message?.appBridge === 'fullscreen') setFullscreen(message.isOn)
        if (message?.appBridge === 'file') void saveDownload(message)
      }}
      onShouldStartLoadWithRequest={({ url, isTopFrame }) =>
        isTopFrame === false ? /^(https?|about|blob|data):/.test(url) : channel.allows(url)
      }
      onLoadStart={({ nativeEvent: { url } }) => {
        // Android doesn't ask before it posts a form.
        if (url.startsWith('http') && !channel.allows(url)) view.current?.stopLoading()
      }}
      // iOS would show the file in place of the page, or nothing. Android downloads it by itself.
      onFileDownload={({ nativeEvent }) => run(`appBridge.save(${scriptLiteral(nativeEvent.downloadUrl)})`)}
      onLoadProgress={({ nativeEvent }) => nativeEvent.progress >= 0.5 && onAnswer()}
      onLoad={({ nativeEvent }) => {
        channel.pageLoaded(nativeEvent.url)
        onLoad()
      }}
      onError={onError}
      onHttpError={({ nativeEvent }) => nativeEvent.statusCode >= 500 && onError()}
      onRenderProcessGone={onError}
      onContentProcessDidTerminate={onError}
      onTouchStart={activity.report}
      mediaCapturePermissionGrantType={allowsCamera ? 'prompt' : 'deny'}
      // Cookies would outlast the customer's logout.
      incognito={!(keepsStorage && keepsInOrdinaryView)}
      allowsInlineMediaPlayback
      allowsFullscreenVideo
      setSupportMultipleWindows={false}
      style={{ backgroundColor: isTransparent ? 'transparent' : 'white' }}
      {...phoneOptions}
    />
  )
}
