import { observer } from 'mobx-react-lite'
import { PushMessageBanner } from '@/app/push/PushMessageBanner'
import { RootNavigator } from '@/app/router/RootNavigator'
import { envSelector } from '@/app/selector/envSelector'
import { Globals } from '@/base/Globals'
import { Betslip } from '@/betslip/slip/Betslip'
import { SkipToBetslip } from '@/betslip/slip/SkipToBetslip'
import { BottomMenu } from '@/navigation/bottomMenu/BottomMenu'
import { inactivityStore } from '@/session/compliance/inactivityStore'
import { lazyView } from '@/ui/lazy/lazyView'
import { AlertHost } from '@/ui/overlays/AlertHost'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedSafeAreaView } from '@/ui/theme/themed'
import { GlobalModalHost } from './GlobalModalHost'
import { LazyModal } from './LazyModal'

const LiveChatBubble = lazyView(async () => (await import('@/social/support/LiveChatBubble')).LiveChatBubble, {
  kind: 'decoration',
})

/** The navigator and its overlays; later ones stack on top. */
export const SportsAppRoot = observer(function SportsAppRoot() {
  return (
    <ThemedSafeAreaView edges={['top', 'left', 'right']} style={styles.root} {...inactivityStore.handlers}>
      {Globals.Features('betslip.new') === true && <SkipToBetslip />}
      <RootNavigator />
      {Boolean(Globals.Features('livechat.livechatinc.id')) && <LiveChatBubble />}
      {Globals.Features('betslip.new') === true && <Betslip isMobile customKeypad />}
      {Boolean(Globals.Features('bottomMenu')) && <BottomMenu />}
      <GlobalModalHost />
      <LazyModal row={envSelector} />
      <PushMessageBanner />
      <AlertHost />
    </ThemedSafeAreaView>
  )
})

const styles = createStyle({ root: { flex: 1, backgroundColor: '@sportsAppRootBackground' } })
