/*
 * Draws the security questions held in loginStore and writes each keystroke straight back into the
 * same questions object, so the answers live in the store and not in the component. The observer
 * redraws the fields after each write.
 */
import { runInAction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { LoginField } from './LoginField'
import { loginStore } from './loginStore'

interface AdditionalSecurityProps {
  onSubmit?: () => void
  autoFocus?: boolean
}

/** A masked input for each security question that the server asks. Renders nothing without questions. */
export const AdditionalSecurity = observer(function AdditionalSecurity({
  onSubmit,
  autoFocus = true,
}: AdditionalSecurityProps) {
  const { questions } = loginStore
  if (!questions) return null
  // securityAnswer is a copied string, so its handler has to assign through questions.
  // additionalAnswers is the store's own array, matched to additionalQuestions by index. The
  // question text is the key, so questions must differ.
  const { securityQuestion, securityAnswer, additionalQuestions, additionalAnswers } = questions
  const hidden = { secureTextEntry: true, autoComplete: 'off', onSubmitEditing: onSubmit } as const
  return (
    <>
      <LoginField
        {...hidden}
        autoFocus={autoFocus}
        placeholder={securityQuestion}
        value={securityAnswer}
        onChangeText={(answer) => runInAction(() => (questions.securityAnswer = answer))}
      />
      {additionalQuestions.map((question, place) => (
        <LoginField
          {...hidden}
          key={question}
          placeholder={question}
          value={additionalAnswers[place]}
          onChangeText={(answer) => runInAction(() => (additionalAnswers[place] = answer))}
        />
      ))}
    </>
  )
})
