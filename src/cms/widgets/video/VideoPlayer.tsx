/*
 * Builds a small HTML page around a video element and runs it in a web view. The page posts its
 * events as messages, which are parsed and handed to onEvent. Its script measures the stretch
 * played from the start: a first range from 0.2 to 9.8 seconds gives 9.8, while one that starts at
 * 3 gives 0. Seeking past that stretch is put back to its end.
 */
import { scriptLiteral } from '@/core/wire/pageBridge'
import { WebView } from '@/ui/webView/WebView'
import { skipTolerance, type VideoEvent } from './videoState'

interface VideoPlayerProps {
  source: string
  width: number
  onEvent: (event: VideoEvent) => void
}

/** The URL comes from the CMS. Setting it as a property prevents HTML injection. */
const page = (source: string) => `<!doctype html><meta name="viewport" content="width=device-width">
<style>body{margin:0;background:#000}video{display:block;width:100vw;height:100vh}</style>
<video controls controlslist="nodownload noplaybackrate" playsinline preload="metadata"></video>
<script>
const video = document.querySelector('video')
const played = () => (video.played.length && video.played.start(0) < ${skipTolerance} ? video.played.end(0) : 0)
video.onloadedmetadata = video.onplaying = () => appBridge.post({ type: 'ready' })
// A connection that dies in the middle raises no error.
video.onstalled = () => appBridge.post({ type: 'loading' })
video.onerror = () => appBridge.post({ type: 'failed' })
video.onended = () => appBridge.post({ type: 'ended', played: played(), duration: video.duration })
// Even a small jump would leave a gap in what was played.
video.onseeking = () => { if (video.currentTime > played() + 0.01) video.currentTime = played() }
video.onratechange = () => { if (video.playbackRate > 1) video.playbackRate = 1 }
video.src = ${scriptLiteral(source)}
</script>`

/** Plays one video with the system's player, at normal speed and without skipping ahead. */
export function VideoPlayer({ source, width, onEvent }: VideoPlayerProps) {
  // A web view that can't load reports the same failure as a broken video, so the parent handles
  // one case. The height keeps 16:9: a width of 320 gives 180.
  return (
    <WebView
      source={{ html: page(source) }}
      title="Video"
      // Only the page above can post here.
      onMessage={(text) => onEvent(JSON.parse(text) as VideoEvent)}
      onError={() => onEvent({ type: 'failed' })}
      onNavigate={() => 'stop'}
      style={{ flexGrow: 0, width, height: (width * 9) / 16 }}
    />
  )
}
