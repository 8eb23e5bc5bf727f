import { observer } from 'mobx-react-lite'
import { Globals } from '../base/Globals'
import { Button } from '../ui/Button'
import { createStyle } from '../ui/theme/resolveStyle'
import type { LoginModalModel } from './LoginModalModel'

export const LoginButton = observer(function LoginButton({ pm }: { pm: LoginModalModel }) {
  const { isLoginButtonDisabled: isDisabled } = pm
  return (
    <Button
      label={Globals.translate('header.login')}
      disabled={isDisabled}
      busy={pm.inProgress}
      onPress={pm.submit}
      style={[styles.button, isDisabled && styles.disabled]}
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
  disabled: { backgroundColor: '@formDisabledButtonBackground' },
})
