/*
 * A logout button for the overviews. It passes loginStore.onLogout on as a bare function, so that
 * must work without being called on the store.
 */
import { Globals } from '@/base/Globals'
import { loginStore } from '@/session/login/loginStore'
import { Button } from '@/ui/controls/Button'
import { createStyle } from '@/ui/theme/resolveStyle'

/** With a question before it. */
export const LogoutButton = () => (
  <Button
    kind="second"
    icon="sign-out-alt"
    label={Globals.translate('header.user_menu.logout')}
    onPress={loginStore.onLogout}
    style={styles.logout}
  />
)

const styles = createStyle({ logout: { marginHorizontal: 8, marginBottom: 16 } })
