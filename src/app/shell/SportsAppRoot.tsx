/*
 * Lays out the running app: the navigator, the betslip, the bottom menu, and then notices, modals
 * and alerts. Features decide whether the betslip, its skip link, the live chat and the bottom
 * menu are there. What the open betslip covers sits in wrappers that watch the slip themselves, so
 * opening it updates those wrappers without rendering the navigator again.
 */
import { observer } from 'mobx-react-lite'
import { View, type ViewProps } from 'react-native'
import { pushNotificationStore } from '@/app/push/pushNotificationStore'
import { RootNavigator } from '@/app/router/RootNavigator'
import { envSelector } from '@/app/selector/envSelector'
import { Globals } from '@/base/Globals'
import { waitingCommands } from '@/base/hook'
import { Betslip } from '@/betslip/slip/Betslip'
import { SkipToBetslip } from '@/betslip/slip/SkipToBetslip'
import { core } from '@/core'
import { BottomMenu } from '@/navigation/bottomMenu/BottomMenu'
import { inactivityStore } from '@/session/compliance/inactivityStore'
import { outOfReach } from '@/ui/layout/outOfReach'
import { lazyView } from '@/ui/lazy/lazyView'
import { LoadingNotice } from '@/ui/lazy/LoadingNotice'
import { AlertHost } from '@/ui/overlays/AlertHost'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedSafeAreaView } from '@/ui/theme/themed'
import { GlobalModalHost } from './GlobalModalHost'
import { LazyModal, lazyModal } from './LazyModal'

const LiveChatBubble = lazyView(async () => (await import('@/social/support/LiveChatBubble')).LiveChatBubble, {
  kind: 'decoration',
  loading: null,
})

/**
 * Both arguments are functions, so the store is read and the banner's module imported when they
 * are called, not when this module loads.
 */
const pushBanner = lazyModal(
  () => pushNotificationStore.isBannerShown,
  async () => (await import('@/app/push/PushMessageBanner')).PushMessageBanner,
)

/** The navigator and its overlays; later ones stack on top. */
export const SportsAppRoot = observer(function SportsAppRoot() {
  // The new betslip needs a feature that is exactly true, while any truthy value enables the chat
  // or the bottom menu. The slip stands between two separate wrappers, and must stay outside both,
  // or it would go out of reach itself when it opens.
  return (
    <ThemedSafeAreaView edges={['top', 'left', 'right']} style={styles.root} {...inactivityStore.handlers}>
      <BeneathSlip style={fill}>
        {Globals.Features('betslip.new') === true && <SkipToBetslip />}
        <RootNavigator />
        {Boolean(Globals.Features('livechat.livechatinc.id')) && <LiveChatBubble />}
      </BeneathSlip>
      {Globals.Features('betslip.new') === true && <Betslip isMobile customKeypad />}
      <BeneathSlip>{Boolean(Globals.Features('bottomMenu')) && <BottomMenu />}</BeneathSlip>
      <CommandNotice />
      <GlobalModalHost />
      <LazyModal row={envSelector} />
      <LazyModal row={pushBanner} />
      <AlertHost />
    </ThemedSafeAreaView>
  )
})

/** A pressed button waits for its feature. */
const CommandNotice = observer(function CommandNotice() {
  // The number of waiting commands doesn't matter beyond zero: three of them still show one
  // notice.
  return waitingCommands.get() > 0 ? <LoadingNotice /> : null
})

/** Its own observer: what it holds doesn't render again. */
const BeneathSlip = observer(function BeneathSlip(props: ViewProps) {
  // Spread last, so that it wins over props passed in by the caller. While the slip is closed this
  // spreads false, which adds nothing.
  return <View {...props} {...(core.betslip.isOpen && outOfReach)} />
})

const fill = { flex: 1 }

const styles = createStyle({ root: { flex: 1, backgroundColor: '@sportsAppRootBackground' } })
