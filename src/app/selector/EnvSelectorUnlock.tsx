/*
 * Pairs an unseen press area with a password prompt, both driven by one presentation model.
 * Presses go to `pm.onPress`, which decides when the prompt shows, and edits go to
 * `pm.onChangePassword`, which closes it on a match.
 */
import { Pressable, StyleSheet } from 'react-native'
import { presenter } from '@/ui/binding/presenter'
import { TextField } from '@/ui/controls/fields/TextField'
import { ModalBase } from '@/ui/overlays/ModalBase'
import { EnvSelectorUnlockPM } from './EnvSelectorUnlockPM'

const styles = StyleSheet.create({ strip: { width: '100%', height: 30 }, field: { margin: 16 } })

/** An invisible strip for testers. Screen readers and keyboards skip it. */
export const EnvSelectorUnlock = presenter(EnvSelectorUnlockPM, function EnvSelectorUnlock({ pm }) {
  // The prompt has no confirm button because the model checks the text after each change.
  return (
    <>
      <Pressable accessible={false} tabIndex={-1} aria-hidden style={styles.strip} onPress={pm.onPress} />
      <ModalBase isOpen={pm.showModal} onClose={pm.close} title="Enter Password" register>
        <TextField
          placeholder="password"
          value={pm.password}
          onChangeText={pm.onChangePassword}
          secureTextEntry
          autoCapitalize="none"
          style={styles.field}
        />
      </ModalBase>
    </>
  )
})
