import { useRef, useState } from 'react'
import { TextField } from '@/ui/controls/fields/TextField'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText } from '@/ui/theme/themed'
import { WebView } from '@/ui/webView/WebView'
import type { WebViewHandle } from '@/ui/webView/webViewTypes'

const sample = `<body style="color: white; font: 16px system-ui">
<button onclick="appBridge.post('pressed')">Post a message</button> <a href="https://stop.example/">Leave</a>`

/** Tries a URL or an HTML text in the web view. It greets each page, and stops every URL that has "stop" in it. */
export function WebViewSample() {
  const [text, setText] = useState(sample)
  const [log, setLog] = useState<string[]>([])
  const view = useRef<WebViewHandle>(null)
  const add = (line: string) => setLog((lines) => [...lines, line])
  return (
    <>
      <TextField accessibilityLabel="URL or HTML" value={text} onChangeText={setText} />
      <WebView
        ref={view}
        title="Sample page"
        source={text.startsWith('<') ? { html: text } : { url: text }}
        onLoad={() => view.current?.post({ greeting: 'hello' })}
        onMessage={(data) => add(`message ${data}`)}
        onNavigate={(url) => {
          add(`navigate ${url}`)
          return url.includes('stop') ? 'stop' : 'load'
        }}
        style={styles.view}
      />
      <ThemedText testID="web-view-log" style={styles.log}>
        {log.join('\n')}
      </ThemedText>
    </>
  )
}

const styles = createStyle({ view: { height: 300 }, log: { color: '@light2' } })
