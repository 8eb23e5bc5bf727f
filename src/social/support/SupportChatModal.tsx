/*
 * Shows the support chat and the live chat, each in a web view inside the same modal frame. Either
 * component observes its own store and builds its page while it renders, so a support page that
 * has to wait for the customer's details appears once they are there. The frame loads a URL as it
 * is, and gives an HTML page the app's web domain as its base.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { buildSettings } from '@/brand/buildSettings'
import { domainStore } from '@/config/domainStore'
import { httpScheme } from '@/platform/url'
import { ActivitySpinner } from '@/ui/feedback/ActivitySpinner'
import { AboveKeyboard } from '@/ui/overlays/AboveKeyboard'
import { ModalBase } from '@/ui/overlays/ModalBase'
import { useModalInsets } from '@/ui/overlays/useModalInsets'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import { WebView } from '@/ui/webView/WebView'
import { liveChatStore } from './liveChatStore'
import { CHAT_TYPES, liveChatPage, supportChatPage, type ChatPage } from './supportChatPage'
import { supportChatStore } from './supportChatStore'

export const SupportChatModal = observer(function SupportChatModal() {
  return <ChatModal isOpen={supportChatStore.open} onClose={supportChatStore.onClose} page={supportChatPage()} />
})

export const LiveChatModal = observer(function LiveChatModal() {
  // `toggle` can be taken out of the store only because `autoBind` ties it to its object.
  const { isOpen, toggle } = liveChatStore
  return <ChatModal isOpen={isOpen} onClose={() => toggle(false)} page={liveChatPage()} />
})

function ChatModal({ isOpen, onClose, page }: { isOpen: boolean; onClose: () => void; page: ChatPage | undefined }) {
  const { bottom } = useModalInsets()
  const { webDomain } = domainStore
  const title = Globals.translate('support.title')
  const sourceOf = ({ type, content }: ChatPage) =>
    type === CHAT_TYPES.URL
      ? { url: content }
      : { html: content, baseUrl: `${httpScheme(webDomain)}://${webDomain}`, webHost: buildSettings.chatHost }
  // The body is empty while the modal is closed, so no web view stays mounted behind it. When open
  // without a page, it shows the spinner.
  return (
    <ModalBase isOpen={isOpen} onClose={onClose} title={title}>
      <AboveKeyboard>
        <ThemedView style={[styles.body, { paddingBottom: bottom }]}>
          {isOpen && (page ? <WebView source={sourceOf(page)} title={title} keepsStorage /> : <ActivitySpinner />)}
        </ThemedView>
      </AboveKeyboard>
    </ModalBase>
  )
}

const styles = createStyle({ body: { flex: 1, backgroundColor: '@gamesModalBackground' } })
