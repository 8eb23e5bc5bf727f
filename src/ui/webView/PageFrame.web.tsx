import { useEffect, useImperativeHandle, useLayoutEffect, useRef, useState } from 'react'
import { BRIDGE_HELLO } from '@/core/wire/pageBridge'
import { isLoopback } from '@/platform/url'
import { storageOwner } from '@/platform/webStorage.web'
import { memoryStorage } from './memoryStorage'
import { PageChannel } from './PageChannel'
import type { PageFrameProps } from './webViewTypes'

/**
 * For all pages but checkouts: none may navigate the app's tab. No frame in them can lead them on either, with which a
 * bank's check of a card ends, and there is no right for that alone. The app survives a checkout that takes its tab.
 */
const rights = 'allow-scripts allow-forms allow-modals allow-popups allow-popups-to-escape-sandbox allow-downloads'

/** A host of the web build, where a page made from HTML has storage. On a developer's machine, that is its other name. */
function originAt(host: string): string | undefined {
  const url = new URL(location.origin)
  if (host) url.host = host
  else if (isLoopback(url.hostname)) url.hostname = url.hostname === '127.0.0.1' ? 'localhost' : '127.0.0.1'
  return url.origin === location.origin ? undefined : url.origin
}

/** The browser's frame. Features use `WebView`. */
export function PageFrame(props: PageFrameProps) {
  const {
    source,
    title,
    injectedScript,
    allowsCamera,
    isTransparent,
    isCheckout,
    onLoad,
    onError,
    onMaybeFailed,
    ref,
  } = props
  const frame = useRef<HTMLIFrameElement>(null)
  const [channel] = useState(() => new PageChannel(source, crypto.getRandomValues(new Uint32Array(4)).join('-'), props))
  useLayoutEffect(() => channel.setHandlers(props))
  const [{ origin, html, content }] = useState(() => {
    const sandbox = isCheckout ? undefined : `${rights} allow-same-origin`
    if ('url' in source) return { origin: channel.origin, content: { src: source.url, sandbox } }
    const origin = source.webHost === undefined ? undefined : originAt(source.webHost)
    const html = channel.html(injectedScript, location.origin, origin ? '' : memoryStorage)
    if (origin) return { origin, html, content: { src: `${origin}/checkout.html#${storageOwner()}`, sandbox } }
    // Without a host, a checkout needs at least a secure context, and a chat frames into which it can write. A "srcdoc" with
    // same-origin rights would share the app's storage with the provider's scripts.
    const src = `data:text/html;charset=utf-8,${encodeURIComponent(html)}`
    return { html, content: isCheckout ? { srcDoc: html, sandbox: rights } : { src, sandbox } }
  })
  /** `checkout.html` has loaded and becomes the page that it is sent. */
  const isSent = useRef(false)
  const [page] = useState(() => ({ port: undefined as MessagePort | undefined, unsent: [] as unknown[], ready: false }))

  useImperativeHandle(ref, () => ({
    post: (message) => void (page.port ? page.port.postMessage(message) : page.unsent.push(message)),
  }))

  useLayoutEffect(() => {
    function receive(event: MessageEvent) {
      const pageWindow = frame.current?.contentWindow
      if (!pageWindow || event.source !== pageWindow) return
      channel.pageLoaded(event.origin)
      const message = channel.receive(event.data, event.origin)
      // Replaced, so that the browser's Back button stays with the app.
      if (message?.appBridge === 'navigate' && channel.allows(message.url)) pageWindow.location.replace(message.url)
      if (message?.appBridge !== 'ready') return
      page.ready = true
      if (message.isOwnPage) {
        page.port = event.ports[0]
        for (const unsent of page.unsent.splice(0)) page.port?.postMessage(unsent)
      }
      // A form or a redirect is heard of only when its page has come.
      const isFirstPage = message.isOwnPage && channel.mark
      if (!isFirstPage && !channel.allows(message.url)) pageWindow.location.replace('about:blank')
    }
    window.addEventListener('message', receive)
    return () => window.removeEventListener('message', receive)
  }, [channel])

  // A frame reports its own error page as loaded. If the page is silent, find out whether its server can be reached.
  const [loadCount, setLoadCount] = useState(0)
  useEffect(() => {
    if (!loadCount) return undefined
    const probe = new AbortController()
    const { signal } = probe
    const ask = (url: string, options: RequestInit, onSilence: () => void) =>
      fetch(url, { method: 'HEAD', cache: 'no-store', signal, ...options }).catch(() => signal.aborted || onSilence())
    const timer = setTimeout(() => {
      if (page.ready) return
      void ask('/', {}, onError)
      // Not a sure sign: a server may refuse this request and still serve the page.
      if (origin) void ask(origin, { mode: 'no-cors', credentials: 'omit' }, onMaybeFailed)
    }, 300)
    return () => {
      clearTimeout(timer)
      probe.abort()
    }
  }, [loadCount])

  return (
    <iframe
      ref={frame}
      title={title}
      {...content}
      // Without the star, a page loses them when it leads to another host.
      allow={`autoplay *; fullscreen *${allowsCamera ? '; camera *; microphone *' : ''}${isCheckout ? '; payment *' : ''}`}
      onLoad={() => {
        setLoadCount((count) => count + 1)
        const pageWindow = frame.current?.contentWindow
        if (html && origin && !isSent.current) {
          isSent.current = true
          pageWindow?.postMessage(html, origin)
          return
        }
        pageWindow?.postMessage(BRIDGE_HELLO, '*')
        onLoad()
      }}
      style={{
        position: 'absolute',
        width: '100%',
        height: '100%',
        border: 0,
        backgroundColor: isTransparent ? 'transparent' : 'white',
      }}
    />
  )
}
