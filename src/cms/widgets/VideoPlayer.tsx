import { WebView } from 'react-native-webview'

export interface VideoPlayerProps {
  source: string
  width: number
  onEnd: () => void
}

/** The URL comes from the CMS. Setting it as a property prevents HTML injection. */
const page = (source: string) => `<!doctype html><meta name="viewport" content="width=device-width">
<style>body{margin:0;background:#000}video{width:100vw;height:100vh}</style><video controls playsinline></video>
<script>const video=document.querySelector('video');video.src=${JSON.stringify(source).replaceAll('<', '\\u003c')}
video.onended=()=>ReactNativeWebView.postMessage('end')</script>`

/** Plays one video with the device's native player. */
export function VideoPlayer({ source, width, onEnd }: VideoPlayerProps) {
  return (
    <WebView
      source={{ html: page(source) }}
      originWhitelist={['about:blank']}
      allowsInlineMediaPlayback
      allowsFullscreenVideo
      onMessage={onEnd}
      style={{ width, height: (width * 9) / 16, backgroundColor: 'black' }}
    />
  )
}
