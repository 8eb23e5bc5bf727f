import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { Button } from '@/ui/controls/Button'
import { createStyle } from '@/ui/theme/resolveStyle'
import type { LoginModalModel } from './LoginModalModel'
import { loginStore } from './loginStore'

interface LoginButtonProps {
  pm: LoginModalModel
  /** Takes the full row. */
  alone?: boolean
  large?: boolean
}

export const LoginButton = observer(function LoginButton({ pm, alone, large }: LoginButtonProps) {
  const { isLoginButtonDisabled: isDisabled } = pm
  return (
    <Button
      label={Globals.translate('header.login')}
      disabled={isDisabled}
      busy={loginStore.inProgress}
      onPress={pm.submit}
      style={[styles.button, alone && styles.alone, isDisabled && styles.disabled]}
      labelStyle={[styles.label, large && styles.large]}
    />
  )
})

const styles = createStyle({
  button: {
    flex: 1,
    height: '@loginModalLoginButtonHeight',
    marginLeft: '@loginModalLoginButtonMarginLeft',
    marginBottom: '@loginModalLoginButtonMarginBottom',
    borderRadius: '@loginModalLoginButtonBorderRadius',
    backgroundColor: '@loginModalLoginButtonBackground',
  },
  label: { color: '@loginModalLoginButtonText' },
  large: { fontSize: 20, lineHeight: 26 },
  alone: { marginLeft: 0 },
  disabled: { backgroundColor: '@formDisabledButtonBackground' },
})
