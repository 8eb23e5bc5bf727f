/*
 * Shows the page on which a customer asks for a password reset link. The state lives in `pm`,
 * which holds the form store, validation rules and handlers. Typing reaches `pm.onUsernameChange`
 * and the form submits through `pm.onSubmit`. Once `pm.forgotPasswordSuccess` is set, a
 * confirmation takes the place of the form. `Contact` gets the same `pm` and ends the form with a
 * way to reach support.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { FormInput } from '@/forms/fields/FormInput'
import { Form } from '@/forms/Form'
import { FormButton } from '@/forms/FormButton'
import { FormView } from '@/forms/FormView'
import { FormSecurityQuestions } from '@/forms/security/FormSecurityQuestions'
import { presenter } from '@/ui/binding/presenter'
import { LiveRegion } from '@/ui/feedback/LiveRegion'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { PasswordResetPM } from './PasswordResetPM'

/**
 * Both the announcement and the visible line use this text, so the two can't drift apart.
 */
const sentText = 'Password reset link has been sent to:'

/**
 * `presenter` supplies `pm`. The component keeps no state of its own, so what it shows follows
 * from `pm`, the translations and the feature flags.
 */
export const PasswordResetScreen = presenter(PasswordResetPM, function PasswordResetScreen({ pm }) {
  const { translate, Features } = Globals
  // This early return leaves the form out entirely. `says` joins the sentence and the username
  // into one announcement; the hint about the SPAM folder is visible but not part of that string.
  if (pm.forgotPasswordSuccess)
    return (
      <ThemedView style={styles.page}>
        <LiveRegion says={`${sentText} ${pm.username}`} style={styles.sent}>
          <ThemedText style={styles.text}>{sentText}</ThemedText>
          <ThemedText style={styles.name}>{pm.username}</ThemedText>
          <ThemedText style={styles.small}>Did not receive the email? Check your SPAM folder or try again.</ThemedText>
        </LiveRegion>
      </ThemedView>
    )
  // If additional security is required, the feature flag picks one of two proofs, the `ssn4` field
  // or the security questions, not both. The button stays disabled for an empty username even when
  // the flag skips validation, as `disabled` doesn't depend on it.
  return (
    <ThemedView style={styles.page}>
      <Form
        formStore={pm.formStore}
        validation={pm.validations}
        onSubmit={pm.onSubmit}
        labelColor={desiredSkinTheme.formLabelColor}
        androidLineColor={desiredSkinTheme.formAndroidLineColor}
      >
        <FormView withScroll style={styles.fields}>
          <ThemedText style={[styles.text, styles.instruction]}>{translate('reset_password.instruction')}</ThemedText>
          <FormInput
            name="username"
            placeholder={translate('forgotten_password.label.email_or_username')}
            onChange={pm.onUsernameChange}
          />
          {pm.additionalSecurityRequired &&
            (Features('registration.useSSNSecurity') ? (
              <FormInput
                name="ssn4"
                label={translate('login.ssn4.label')}
                placeholder={translate('login.ssn4.placeholder')}
                keyboardType="numeric"
              />
            ) : (
              <FormSecurityQuestions name="security" editOnly required value={pm.securityQuestionsAnswers} />
            ))}
          <FormButton
            title={translate('forgotten_password.text.send')}
            disabled={pm.isUsernameEmpty}
            loading={pm.isSending}
            skipValidation={Boolean(Features('forgotPassword.shouldSkipValidation'))}
          />
          <ThemedText style={[styles.small, styles.note]}>{translate('reset_password.email')}</ThemedText>
          <Contact pm={pm} />
        </FormView>
      </Form>
    </ThemedView>
  )
})

/** For customers who know neither their username nor their email address. */
const Contact = observer(function Contact({ pm }: { pm: PasswordResetPM }) {
  const { translate, Features } = Globals
  const address = translate('forgotten_password.contact.email')
  // An empty translation is the way to switch this section off: without an address there is nobody
  // to contact.
  if (!address) return null
  const isFolded = Boolean(Features('forgotPassword.showForgotPasswordText'))
  // `pm.showContactInfo` matters only when the section is folded. With the flag off, the address
  // shows at once and there is no toggle. With it on and `showContactInfo` false, only the
  // question with its right-pointing chevron is visible.
  const isOpen = !isFolded || pm.showContactInfo
  return (
    <ThemedView style={styles.contact}>
      {isFolded && (
        <ThemedButton aria-expanded={isOpen} onPress={pm.onToggleContactDetails} style={styles.press}>
          <ThemedEntypoIcon name={isOpen ? 'chevron-down' : 'chevron-right'} size={16} style={styles.chevron} />
          <ThemedText style={[styles.small, styles.question]}>
            {translate('forgotten_password.text.cant_remember')}
          </ThemedText>
        </ThemedButton>
      )}
      {isOpen && (
        <>
          <ThemedText style={styles.small}>{translate('forgotten_password.text.please_contact')}</ThemedText>
          <ThemedButton accessibilityRole="link" onPress={pm.mailToSupport} style={styles.press}>
            <ThemedText style={styles.address}>{address}</ThemedText>
          </ThemedButton>
        </>
      )}
    </ThemedView>
  )
})

/**
 * In `press`, the horizontal margin of -4 cancels the padding of 4, so the touch area grows
 * sideways while the text keeps its place. The minimum height of 44 keeps the small 12-point text
 * easy to tap.
 */
const styles = createStyle({
  page: { flex: 1, backgroundColor: '@resetPasswordViewContainerBackground' },
  sent: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 24, gap: 12 },
  fields: { padding: 16 },
  text: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: '@mainText' },
  instruction: { marginBottom: 24 },
  name: { fontSize: 16, lineHeight: 22, fontWeight: '700', textAlign: 'center', color: '@resetPasswordUsernameText' },
  small: { fontSize: 12, lineHeight: 18, textAlign: 'center', color: '@mainText' },
  note: { marginTop: 16 },
  contact: { marginTop: 16, alignItems: 'center' },
  press: {
    minHeight: 44,
    marginHorizontal: -4,
    paddingHorizontal: 4,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
  },
  chevron: { color: '@mainText' },
  question: { flexShrink: 1, textAlign: 'left' },
  address: { fontSize: 12, lineHeight: 18, color: '@forgotEmailText' },
})
