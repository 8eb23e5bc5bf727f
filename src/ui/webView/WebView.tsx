/*
 * Shows a page under a loading cover, and puts a block with a retry button in its place when it
 * fails. `WebView` keeps the attempt count, which together with the source forms the key of
 * `PageLoad`, so a retry or another source starts with fresh state, a new timer and a new
 * `PageFrame`. The frame reports through callbacks: `onLoad` uncovers the page, `onError` replaces
 * it, `onMaybeFailed` lays a notice over it and `onAnswer` takes that notice away.
 */
import { useEffect, useRef, useState } from 'react'
import { Globals } from '@/base/Globals'
import { hostOf } from '@/platform/url'
import { IconButton } from '@/ui/controls/IconButton'
import { Link } from '@/ui/controls/Link'
import { ActivitySpinner } from '@/ui/feedback/ActivitySpinner'
import { LiveRegion } from '@/ui/feedback/LiveRegion'
import { StatusBlock } from '@/ui/feedback/StatusBlock'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { PageFrame } from './PageFrame'
import type { WebViewProps } from './webViewTypes'

const LOAD_TIMEOUT = 30_000

/** The app's one web view, for phones and the web. The page's side of it is `pageBridgeScript`. */
export function WebView(props: WebViewProps) {
  const { source, style } = props
  // Part of the key below: a retry turns "0 <url>" into "1 <url>", and React mounts a new
  // `PageLoad`.
  const [attempt, setAttempt] = useState(0)
  return (
    <ThemedView style={[styles.view, style]}>
      <PageLoad
        key={`${attempt} ${'url' in source ? source.url : source.html}`}
        {...props}
        onRetry={() => setAttempt(attempt + 1)}
      />
    </ThemedView>
  )
}

function PageLoad({ onRetry, ...props }: WebViewProps & { onRetry: () => void }) {
  const { source, loading, onLoad, onError } = props
  // A URL comes from a server's reply, and "javascript:" would run with the app's rights.
  const isLoadable = 'html' in source || hostOf(source.url) !== undefined
  // A URL without a host starts as failed, so `PageFrame` is not even mounted for it.
  const [state, setState] = useState<'loading' | 'shown' | 'failed'>(isLoadable ? 'loading' : 'failed')
  const [mayHaveFailed, setMayHaveFailed] = useState(false)
  // A ref, because the timer's callback must read the value of that moment, not the one from the
  // render that set it.
  const hasAnswered = useRef(false)

  // Leaving `loading` clears the timer. `onError` is called here, so a URL refused from the start
  // is reported too.
  useEffect(() => {
    if (state === 'failed') onError?.()
    if (state !== 'loading') return undefined
    // After 30 seconds without `onLoad`, a page that has answered is uncovered, and a silent one
    // counts as failed.
    const timer = setTimeout(() => setState(hasAnswered.current ? 'shown' : 'failed'), LOAD_TIMEOUT)
    return () => clearTimeout(timer)
  }, [state])

  if (state === 'failed')
    return (
      <StatusBlock
        icon="cloud-off"
        title={Globals.translate('page.not_loaded')}
        text={Globals.translate('page.check_connection')}
        onRetry={onRetry}
        style={styles.failure}
      />
    )
  // The covers are siblings after the frame, so the page stays mounted when they come and go.
  return (
    <>
      <PageFrame
        {...props}
        onAnswer={() => {
          // Doesn't uncover the page: that waits for `onLoad` or the timer.
          hasAnswered.current = true
          setMayHaveFailed(false)
        }}
        onLoad={() => {
          // Android reports a failed page as loaded too.
          setState((current) => (current === 'failed' ? current : 'shown'))
          onLoad?.()
        }}
        onError={() => setState('failed')}
        onMaybeFailed={() => setMayHaveFailed(true)}
      />
      {state === 'loading' && (
        <ThemedView style={styles.loading}>{loading ?? <ActivitySpinner style={spinner} />}</ThemedView>
      )}
      {mayHaveFailed && <MaybeFailedNotice onRetry={onRetry} onClose={() => setMayHaveFailed(false)} />}
    </>
  )
}

/** Leaves the page in place, which may be a running game. */
const MaybeFailedNotice = ({ onRetry, onClose }: { onRetry: () => void; onClose: () => void }) => (
  <LiveRegion says={Globals.translate('page.maybe_not_loaded')} style={styles.notice}>
    <ThemedText style={styles.noticeText}>{Globals.translate('page.maybe_not_loaded')}</ThemedText>
    <Link onPress={onRetry}>{Globals.translate('forms.try_again')}</Link>
    <IconButton icon="cross" label={Globals.translate('page.hide_notice')} size={20} onPress={onClose} />
  </LiveRegion>
)

const spinner = { marginTop: 0 }

const styles = createStyle({
  view: { flexGrow: 1, overflow: 'hidden', backgroundColor: '@black' },
  failure: { flex: 1, justifyContent: 'center', paddingVertical: 0 },
  notice: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    paddingLeft: 12,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    backgroundColor: '@dark3',
  },
  noticeText: { flex: 1, paddingVertical: 8, fontSize: 14, lineHeight: 20 },
  loading: {
    position: 'absolute',
    width: '100%',
    height: '100%',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '@black',
  },
})
