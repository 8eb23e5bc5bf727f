import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { Button } from '@/ui/controls/Button'
import { Link } from '@/ui/controls/Link'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'
import { LoginButton } from './LoginButton'
import { LoginForm } from './LoginForm'
import type { LoginModalModel } from './LoginModalModel'

export interface LoginLayoutProps {
  pm: LoginModalModel
}

export const LoginLayoutV1 = observer(function LoginLayoutV1({ pm }: LoginLayoutProps) {
  const isOpenBelow = Boolean(Globals.Features('login.layoutV2'))
  const register = (
    <Button
      kind="second"
      label={Globals.translate('header.register')}
      onPress={pm.register}
      style={isOpenBelow ? styles.registerBelow : styles.register}
    />
  )
  return (
    <LoginForm pm={pm}>
      <ThemedView style={styles.buttons}>
        {!isOpenBelow && register}
        <LoginButton pm={pm} alone={isOpenBelow} />
      </ThemedView>
      <ThemedView style={styles.forgotten}>
        <Link onPress={pm.resetPassword}>{Globals.translate('header.forgot_password')}</Link>
      </ThemedView>
      {!isOpenBelow && <ResponsibleGamingLine pm={pm} />}
      {pm.location !== undefined && (
        <Button
          kind="quiet"
          label={`${Globals.translate('generic.location')}: ${pm.location}`}
          onPress={pm.changeLocation}
        />
      )}
      {isOpenBelow && (
        <ThemedView style={styles.below}>
          <ThemedText style={styles.text}>Don’t have an account?</ThemedText>
          {register}
        </ThemedView>
      )}
    </LoginForm>
  )
})

/** The problem gambling helpline; the whole line links to its page. */
function ResponsibleGamingLine({ pm }: LoginLayoutProps) {
  const help = Globals.Features('responsibleGaming')
  if (!help) return null
  // A phone number must not wrap.
  const number = help.helplineNumber?.replaceAll('-', '\u2011')
  return (
    <ThemedButton accessibilityRole="link" onPress={pm.openResponsibleGaming} style={styles.help}>
      <ThemedText style={styles.text}>
        {help.message} <ThemedText style={styles.bold}>{number}</ThemedText> {help.messageBottom}
      </ThemedText>
      <ThemedImage accessible={false} source="@rg" style={styles.sign} />
    </ThemedButton>
  )
}

const styles = createStyle({
  buttons: { flexDirection: 'row', marginTop: 20, padding: '@loginModalButtonContainer2Padding' },
  register: {
    width: '@loginModalRegisterButtonWidth',
    height: '@loginModalRegisterButtonHeight',
    minHeight: '@loginModalRegisterButtonMinHeight',
    marginBottom: '@loginModalRegisterButtonMarginBottom',
    borderRadius: '@loginModalRegisterButtonBorderRadius',
    borderColor: '@loginModalRegisterButtonBorder',
    backgroundColor: '@loginModalRegisterButtonBackground',
  },
  registerBelow: {
    borderColor: '@loginModalRegisterButtonBorder',
    backgroundColor: '@loginModalRegisterButtonBackground',
  },
  forgotten: { marginVertical: 20, backgroundColor: '@loginModalResetPasswordContainerBackground' },
  help: {
    alignItems: 'center',
    gap: 12,
    paddingVertical: 16,
    borderTopWidth: 1,
    borderTopColor: '@dark4',
  },
  text: { fontSize: 12, lineHeight: 18, textAlign: 'center', color: '@responsibleGamingText' },
  bold: { fontWeight: '700', color: '@white' },
  sign: { width: 32, height: 32 },
  below: { gap: 12, marginTop: 24 },
})
