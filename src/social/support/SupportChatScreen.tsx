/*
 * Starts the support chat when the page is shown and offers a button to start it again, or says
 * that there is no chat when no provider is set up.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { OnShown } from '@/social/OnShown'
import { Button } from '@/ui/controls/Button'
import { StatusBlock } from '@/ui/feedback/StatusBlock'
import { AccountPage } from '@/ui/layout/AccountPage'
import { createStyle } from '@/ui/theme/resolveStyle'
import { supportChatStore } from './supportChatStore'

/** Opens the support chat, and is what stays behind when the customer closes it. */
export const SupportChatScreen = observer(function SupportChatScreen() {
  // `startChat` returns at once when no provider is set up, so it can run on every showing without
  // a check here. The button is left out in that case, as a press would do nothing.
  const { isAvailable, startChat } = supportChatStore
  return (
    <AccountPage kind="bare" title="header.user_menu.chat">
      <OnShown run={startChat} />
      <StatusBlock
        icon="support"
        title={Globals.translate(isAvailable ? 'support.title' : 'support.unavailable')}
        text={isAvailable ? Globals.translate('support.hint') : undefined}
        style={styles.block}
      />
      {isAvailable && (
        <Button label={Globals.translate('forms.start_chat')} onPress={startChat} style={styles.button} />
      )}
    </AccountPage>
  )
})

const styles = createStyle({ block: { paddingBottom: 20 }, button: { width: 180, alignSelf: 'center' } })
