import { useState } from 'react'
import { scriptLiteral } from '@/core/wire/pageBridge'
import { useReducedMotion } from '@/ui/feedback/useReducedMotion'
import { outOfReach } from '@/ui/layout/outOfReach'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import { WebView } from '@/ui/webView/WebView'

/** The URL may come from the server. Setting it as a property prevents HTML injection. */
const page = (source: string) => `<!doctype html><meta name="viewport" content="width=device-width">
<style>body{margin:0;background:#000}video{display:block;width:100vw;height:100vh;object-fit:cover;opacity:.25}</style>
<video autoplay muted loop playsinline></video>
<script>
const video = document.querySelector('video')
video.onerror = () => appBridge.post('failed')
video.src = ${scriptLiteral(source)}
</script>`

/** A silent, looping video behind the login form, dimmed so that the form stays readable. */
export function LoginVideo({ source }: { source: string }) {
  const [hasFailed, setHasFailed] = useState(false)
  const isStill = useReducedMotion()
  if (hasFailed || isStill) return null
  const hide = () => setHasFailed(true)
  return (
    <ThemedView {...outOfReach} style={styles.backdrop}>
      <WebView
        source={{ html: page(source) }}
        title="Background video"
        loading={false}
        // Until its first picture, a phone would show a white page behind the form.
        isTransparent
        onMessage={hide}
        onError={hide}
        onNavigate={() => 'stop'}
        phoneOptions={{ mediaPlaybackRequiresUserAction: false, scrollEnabled: false }}
      />
    </ThemedView>
  )
}

const styles = createStyle({
  backdrop: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0, pointerEvents: 'none' },
})
