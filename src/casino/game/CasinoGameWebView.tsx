import { observer } from 'mobx-react-lite'
import { useWindowDimensions } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Globals } from '@/base/Globals'
import { ANIMATION_HANDLED_AGGREGATORS } from '@/casino/casinoConstants'
import { casinoStore } from '@/casino/casinoStore'
import { INJECTED_JAVASCRIPT_WEBVIEW } from '@/core/wire/gameRelay'
import { ActivitySpinner } from '@/ui/feedback/ActivitySpinner'
import { HeaderClock } from '@/ui/header/HeaderClock'
import { ModalLayer } from '@/ui/overlays/ModalLayer'
import { useModalInsets } from '@/ui/overlays/useModalInsets'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { WebView } from '@/ui/webView/WebView'
import { CasinoGameHeader } from './CasinoGameHeader'
import { casinoGameLaunch as pm } from './CasinoGameLaunchPM'

const phoneOptions = { scrollEnabled: false, ignoreSilentHardwareSwitch: true }

/** The selected game, over the whole screen. */
export const CasinoGameWebView = observer(function CasinoGameWebView() {
  const { width } = useWindowDimensions()
  const { left, right } = useSafeAreaInsets()
  const { top, bottom } = useModalInsets()
  if (!casinoStore.selectedGame) return null

  const { url, gameName } = pm
  const relay = ANIMATION_HANDLED_AGGREGATORS.includes(pm.gameAggregator) && {
    injectedScript: INJECTED_JAVASCRIPT_WEBVIEW,
    onMessage: pm.onWebViewMessage,
  }
  const loading = (
    <ThemedView style={styles.loading}>
      <ThemedText style={styles.loadingText}>
        {Globals.translate('casino.loading_message', '', { game: gameName })}
      </ThemedText>
      <ActivitySpinner style={{ marginTop: 16 }} />
    </ThemedView>
  )
  return (
    <ModalLayer
      animationType="none"
      accessibilityLabel={gameName}
      onRequestClose={() => !casinoStore.ogsInprogress && pm.onClose()}
    >
      {/* As wide as the window: in landscape the app's column would be too narrow. */}
      <ThemedView
        style={[
          styles.layer,
          { width, paddingTop: top, paddingBottom: bottom, paddingLeft: left, paddingRight: right },
        ]}
      >
        <CasinoGameHeader onClose={pm.onClose} />
        {url ? (
          <WebView
            ref={pm.webViewRef}
            source={{ url }}
            title={gameName}
            loading={loading}
            phoneOptions={phoneOptions}
            onNavigate={pm.onNavigate}
            {...relay}
          />
        ) : (
          loading
        )}
        {Globals.Features('casino.liveClock') && <HeaderClock marginBottom={0} />}
      </ThemedView>
    </ModalLayer>
  )
})

const styles = createStyle({
  layer: { flex: 1, alignSelf: 'center', backgroundColor: '@gamesModalBackground' },
  loading: { flex: 1, padding: 24, alignItems: 'center', justifyContent: 'center' },
  loadingText: { fontSize: 16, lineHeight: 22, textAlign: 'center', color: '@casinoLoadingTextColor' },
})
