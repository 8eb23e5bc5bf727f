import { observer } from 'mobx-react-lite'
import { useState, type ReactNode } from 'react'
import { Globals } from '@/base/Globals'
import { FormElement } from '@/forms/FormElement'
import { hasKeyboard } from '@/platform/input/keyboardFocus'
import { Button } from '@/ui/controls/Button'
import { FieldError } from '@/ui/controls/fields/TextField'
import { IconButton } from '@/ui/controls/IconButton'
import { Link } from '@/ui/controls/Link'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedImage, ThemedView } from '@/ui/theme/themed'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'
import { AdditionalSecurity } from './AdditionalSecurity'
import { LoginField } from './LoginField'
import type { LoginModalModel } from './LoginModalModel'
import { loginStore } from './loginStore'

interface LoginFormProps {
  pm: LoginModalModel
  /** Shows a leading icon in each field. */
  icons?: boolean
  /** Stands before the login button, which otherwise takes the full row. */
  beside?: ReactNode
  /** The login button's text is larger. */
  large?: boolean
  /** The layout's own styles. */
  layout: { buttons?: ThemedStyleProp; forgotten: ThemedStyleProp; link?: ThemedStyleProp }
  children: ReactNode
}

export const LoginForm = observer(function LoginForm({ pm, icons, beside, large, layout, children }: LoginFormProps) {
  // A phone's keyboard would cover the buttons.
  const [firstField] = useState(hasKeyboard && (loginStore.form.username ? 'password' : 'username'))
  const { isLoginButtonDisabled: isDisabled } = pm
  const hasEye = icons && Boolean(Globals.Features('login.enablePassEye'))
  return (
    <FormElement>
      <ThemedView style={styles.fields}>
        <LoginField
          placeholder={Globals.translate('forms.username')}
          autoFocus={firstField === 'username'}
          autoComplete="username"
          textContentType="username"
          start={icons && <ThemedImage accessible={false} source="@usericon" style={styles.icon} />}
          value={loginStore.form.username}
          onChangeText={(text) => loginStore.updateUser('username', text)}
          onSubmitEditing={pm.submit}
        />
        <LoginField
          placeholder={Globals.translate('login.password.place_holder')}
          placeholderTextColor={desiredSkinTheme.loginModalPasswordPlaceHolderText}
          autoFocus={firstField === 'password'}
          autoComplete="current-password"
          textContentType="password"
          secureTextEntry={!hasEye || pm.revealConfirm}
          start={icons && <ThemedImage accessible={false} source="@lock" style={styles.icon} />}
          end={
            hasEye && (
              <IconButton
                icon={pm.revealConfirm ? 'eye' : 'eye-off'}
                label={pm.revealConfirm ? 'Show password' : 'Hide password'}
                size={20}
                color="@light2"
                onPress={pm.reveal}
              />
            )
          }
          value={loginStore.form.password}
          onChangeText={(text) => loginStore.updateUser('password', text)}
          onSubmitEditing={pm.submit}
        />
        <AdditionalSecurity onSubmit={pm.submit} />
        {loginStore.form.error ? <FieldError text={loginStore.form.error} /> : null}
      </ThemedView>
      <ThemedView style={[styles.buttons, layout.buttons]}>
        {beside}
        <Button
          label={Globals.translate('header.login')}
          disabled={isDisabled}
          busy={loginStore.inProgress}
          onPress={pm.submit}
          style={[styles.button, !beside && styles.alone, isDisabled && styles.disabled]}
          labelStyle={[styles.label, large && styles.large]}
        />
      </ThemedView>
      <ThemedView style={layout.forgotten}>
        <Link to="/PASSWORD_RESET" onPress={pm.resetPassword} style={layout.link}>
          {Globals.translate('header.forgot_password')}
        </Link>
      </ThemedView>
      {children}
    </FormElement>
  )
})

const styles = createStyle({
  fields: { gap: 12 },
  icon: { width: 20, height: 20, marginLeft: 14, tintColor: '@light2', resizeMode: 'contain' },
  buttons: { flexDirection: 'row', marginTop: 20 },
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
