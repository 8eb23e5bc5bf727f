import { scriptLiteral } from '@/core/wire/pageBridge'
import { WebView } from '@/ui/webView/WebView'

export interface VideoPlayerProps {
  source: string
  width: number
  onEnd: () => void
}

/** The URL comes from the CMS. Setting it as a property prevents HTML injection. */
const page = (source: string) => `<!doctype html><meta name="viewport" content="width=device-width">
<style>body{margin:0;background:#000}video{width:100vw;height:100vh}</style><video controls playsinline></video>
<script>const video=document.querySelector('video');video.src=${scriptLiteral(source)}
video.onended=()=>appBridge.post('end')</script>`

/** Plays one video with the device's native player. */
export function VideoPlayer({ source, width, onEnd }: VideoPlayerProps) {
  return (
    <WebView
      source={{ html: page(source) }}
      title="Video"
      onMessage={onEnd}
      onNavigate={() => 'stop'}
      style={{ flexGrow: 0, width, height: (width * 9) / 16 }}
    />
  )
}
