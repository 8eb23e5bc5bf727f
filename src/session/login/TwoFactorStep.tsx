/*
 * Renders the two-factor part of the login: one component offers to enable codes, the other
 * requests a code and takes it in. Requests go to `loginStore.twoFactor`, whose progress message
 * and busy flags come back through `observer`. The typed code is kept in the login form and is
 * submitted through `pm`.
 */
import { observer } from 'mobx-react-lite'
import { TextInputConstants } from '@/base/Constants'
import { FormElement } from '@/forms/FormElement'
import { Button } from '@/ui/controls/Button'
import { LiveRegion } from '@/ui/feedback/LiveRegion'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { LoginField } from './LoginField'
import type { LoginModalModel } from './LoginModalModel'
import { loginStore } from './loginStore'

interface TwoFactorStepProps {
  /**
   * Supplies the code length, the submit handler and the state of the verify button; sending codes
   * doesn't go through it.
   */
  pm: LoginModalModel
  /** Codes can also be sent by phone call. */
  calls: boolean
}

/** Sends a one-time code and asks the customer to enter it. */
export const TwoFactorStep = observer(function TwoFactorStep({ pm, calls }: TwoFactorStepProps) {
  // Read inside the observer, so that a change of the message, a busy flag or the typed code
  // renders the step again.
  const { twoFactor, form, inProgress } = loginStore
  // SMS and call have separate busy flags, so a pending SMS doesn't block a call. The keyboard's
  // submit key and the button both end in `pm.submitCode`.
  return (
    <ThemedView style={styles.step}>
      <LiveRegion says={twoFactor.progressMessage}>
        <ThemedText style={styles.message}>{twoFactor.progressMessage}</ThemedText>
      </LiveRegion>
      <ThemedView style={styles.row}>
        <Button
          label="SMS"
          kind="second"
          busy={twoFactor.requestingSms}
          onPress={() => void twoFactor.requestTwoFactorSms()}
          style={styles.channel}
        />
        {calls && (
          <Button
            label="Call"
            kind="second"
            busy={twoFactor.requestingCall}
            onPress={() => void twoFactor.requestTwoFactorCall()}
            style={styles.channel}
          />
        )}
      </ThemedView>
      <FormElement>
        <LoginField
          placeholder={`Enter ${pm.codeLength} digit code`}
          keyboardType={TextInputConstants.keyboardTypeNumeric}
          autoComplete="one-time-code"
          maxLength={7}
          value={form.twoFaToken}
          onChangeText={(text) => loginStore.updateUser('twoFaToken', text)}
          onSubmitEditing={pm.submitCode}
        />
      </FormElement>
      <Button label="Verify OTP" disabled={pm.isVerifyOTPButtonDisabled} busy={inProgress} onPress={pm.submitCode} />
    </ThemedView>
  )
})

/** The first step for accounts that require two-factor login but have not enabled it. */
export const EnableTwoFactor = observer(function EnableTwoFactor() {
  // Success moves `twoFaStep` on to `requestOtp`. A failure shows an alert and leaves the step as
  // it is, so the customer can press again.
  const { twoFactor } = loginStore
  return (
    <ThemedView style={styles.step}>
      <ThemedText style={styles.message}>
        Two factor authentication is required to continue. Please enable it by clicking the button below.
      </ThemedText>
      <Button label="Enable 2FA" busy={twoFactor.enabling} onPress={() => void twoFactor.enableTwoFa()} />
    </ThemedView>
  )
})

const styles = createStyle({
  step: { gap: 16 },
  message: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: '@twoFaEnableText' },
  row: { flexDirection: 'row', gap: 12 },
  channel: { flex: 1 },
})
