import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { Button } from '@/ui/controls/Button'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'
import { LoginForm } from './LoginForm'
import type { LoginModalModel } from './LoginModalModel'

export interface LoginLayoutProps {
  pm: LoginModalModel
}

export const LoginLayoutV1 = observer(function LoginLayoutV1({ pm }: LoginLayoutProps) {
  const isRegisterBelow = Boolean(Globals.Features('login.layoutV2'))
  const register = (
    <Button
      kind="second"
      label={Globals.translate('header.register')}
      onPress={pm.register}
      style={isRegisterBelow ? styles.registerBelow : styles.register}
      labelStyle={[styles.registerLabel, isRegisterBelow && styles.large]}
    />
  )
  return (
    <LoginForm pm={pm} beside={!isRegisterBelow && register} large={isRegisterBelow} layout={styles}>
      {!isRegisterBelow && <ResponsibleGamingLine pm={pm} />}
      <LocationButton pm={pm} />
      {isRegisterBelow && (
        <ThemedView style={styles.below}>
          <ThemedText style={styles.text}>Don’t have an account?</ThemedText>
          {register}
        </ThemedView>
      )}
    </LoginForm>
  )
})

/** Only where the brand serves several states. */
export const LocationButton = observer(function LocationButton({ pm }: LoginLayoutProps) {
  if (pm.location === undefined) return null
  const label = `${Globals.translate('generic.location')}: ${pm.location}`
  return <Button kind="quiet" label={label} onPress={pm.changeLocation} style={styles.location} />
})

/** The problem gambling helpline; the whole line links to its page. */
const ResponsibleGamingLine = observer(function ResponsibleGamingLine({ pm }: LoginLayoutProps) {
  const help = Globals.Features('responsibleGaming')
  if (!help) return null
  // A phone number must not wrap.
  const number = help.helplineNumber?.replaceAll('-', '\u2011')
  return (
    <ThemedButton
      accessibilityRole="link"
      to="/responsible-gaming"
      onPress={pm.openResponsibleGaming}
      style={styles.help}
    >
      <ThemedText style={styles.text}>
        {help.message} <ThemedText style={styles.bold}>{number}</ThemedText> {help.messageBottom}
      </ThemedText>
      <ThemedImage accessible={false} source="@rg" style={styles.sign} />
    </ThemedButton>
  )
})

const styles = createStyle({
  buttons: { padding: '@loginModalButtonContainer2Padding' },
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
  registerLabel: { color: '@loginModalRegisterButtonText' },
  large: { fontSize: 20, lineHeight: 26 },
  location: { marginTop: 16 },
  forgotten: { marginVertical: 20, backgroundColor: '@loginModalResetPasswordContainerBackground' },
  help: {
    alignItems: 'center',
    gap: 12,
    paddingVertical: 16,
    borderTopWidth: 1,
    borderTopColor: '@dark4',
  },
  text: { fontSize: 12, lineHeight: 18, textAlign: '@responsibleGamingTextAlign', color: '@responsibleGamingText' },
  bold: { fontWeight: '700', color: '@white' },
  sign: { width: 32, height: 32 },
  below: { gap: 12, marginTop: 24 },
})
