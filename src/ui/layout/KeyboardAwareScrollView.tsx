import { KeyboardAvoidingView, ScrollView, StyleSheet, type ScrollViewProps } from 'react-native'
import { device } from '@/platform/device'

/** Keeps the focused field above the keyboard. iOS and browsers do that themselves. */
export function KeyboardAwareScrollView(props: ScrollViewProps) {
  const scroll = <ScrollView keyboardShouldPersistTaps="handled" automaticallyAdjustKeyboardInsets {...props} />
  if (!device.isAndroid) return scroll
  return (
    <KeyboardAvoidingView behavior="padding" style={styles.fill}>
      {scroll}
    </KeyboardAvoidingView>
  )
}

const styles = StyleSheet.create({ fill: { flex: 1 } })
