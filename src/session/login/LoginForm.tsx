import { observer } from 'mobx-react-lite'
import { useState, type ReactNode } from 'react'
import { Globals } from '@/base/Globals'
import { FormElement } from '@/forms/FormElement'
import { hasKeyboard } from '@/platform/input/keyboardFocus'
import { FieldError } from '@/ui/controls/fields/TextField'
import { IconButton } from '@/ui/controls/IconButton'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedImage, ThemedView } from '@/ui/theme/themed'
import { AdditionalSecurity } from './AdditionalSecurity'
import { LoginField } from './LoginField'
import type { LoginModalModel } from './LoginModalModel'
import { loginStore } from './loginStore'

interface LoginFormProps {
  pm: LoginModalModel
  /** Shows a leading icon in each field. */
  icons?: boolean
  /** The form's buttons. */
  children: ReactNode
}

export const LoginForm = observer(function LoginForm({ pm, icons, children }: LoginFormProps) {
  // A phone's keyboard would cover the buttons.
  const [firstField] = useState(hasKeyboard && (loginStore.form.username ? 'password' : 'username'))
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
      {children}
    </FormElement>
  )
})

const styles = createStyle({
  fields: { gap: 12 },
  icon: { width: 20, height: 20, marginLeft: 14, tintColor: '@light2', resizeMode: 'contain' },
})
