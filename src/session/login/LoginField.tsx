import { Platform } from 'react-native'
import { TextInputConstants } from '@/base/Constants'
import { TextField, type TextFieldProps } from '@/ui/controls/fields/TextField'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'
import { createStyle } from '@/ui/theme/resolveStyle'

/** A field of the login modal. Its placeholder is also its accessible name. */
export const LoginField = (input: TextFieldProps) => (
  <TextField
    autoCorrect={false}
    autoCapitalize="none"
    returnKeyType={TextInputConstants.returnKeyTypeDone}
    placeholderTextColor={desiredSkinTheme.loginModalUsernamePlaceHolderText}
    // On the web the field keeps the focus, so that typing continues here after a refusal.
    blurOnSubmit={Platform.OS !== 'web'}
    {...input}
    frameStyle={(state) => [styles.frame, state === 'idle' && styles.idle]}
    inputStyle={styles.input}
  />
)

const styles = createStyle({
  frame: {
    height: '@loginModalTextInputHeight',
    borderRadius: '@loginModalTextInputBorderRadius',
    backgroundColor: '@loginModalTextInputBackground',
  },
  idle: { borderColor: '@loginModalTextInputBorder' },
  input: { paddingLeft: '@loginModalTextInputPaddingLeft', color: '@loginModalTextInputText' },
})
