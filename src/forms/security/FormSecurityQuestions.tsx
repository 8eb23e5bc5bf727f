/*
 * Edits a list of security questions and answers as a single form field. The outer component
 * settles the validation options, and the bound Questions view draws a select and an input for
 * each pair. These inner fields have names of their own in the same form store but take their
 * values from the list. An edit, an added row or a removed row goes back through the outer field
 * as a whole new list.
 */
import { useContext, useMemo } from 'react'
import { Globals } from '@/base/Globals'
import { FormInput } from '@/forms/fields/FormInput'
import { FormSelection } from '@/forms/fields/FormSelection'
import { FormContext } from '@/forms/FormContext'
import { formField, type FieldProps } from '@/forms/formField'
import type { SecurityAnswer } from '@/forms/FormStore'
import { Button } from '@/ui/controls/Button'
import { Link } from '@/ui/controls/Link'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import { firstAnswers, freeQuestion, maxQuestions, minQuestions, questionItems } from './securityQuestions'

interface FormSecurityQuestionsProps extends FieldProps<readonly SecurityAnswer[]> {
  /** The questions are fixed; only the answers can be edited. */
  editOnly?: boolean
}

/** The value is the list of all question and answer pairs. */
export function FormSecurityQuestions(props: FormSecurityQuestionsProps) {
  // The context's entry is looked up here because formField would ignore it: the options passed to
  // Questions take precedence there.
  const { validation } = useContext(FormContext)
  const { required = false, validationOptions = validation?.[props.name] } = props
  // The required prop comes last and so overrides the options, even when it is left out and
  // defaults to false. Memoizing keeps the object's identity until one of its sources changes.
  const options = useMemo(() => ({ ...validationOptions, required }), [validationOptions, required])
  return <Questions {...props} validationOptions={options} />
}

/**
 * A missing or empty value is read as firstAnswers(), so a minimum of 2 starts the field with two
 * unanswered pairs.
 */
const Questions = formField<FormSecurityQuestionsProps>(
  function FormSecurityQuestions({ field, editOnly, required, disabled, validationOptions, formStore }) {
    // A field's value can be of other types too; anything but a list gives no rows.
    const pairs = Array.isArray(field.value) ? (field.value as readonly SecurityAnswer[]) : []
    // Copies the list and the pair at the index, and merges in only the given properties.
    // replace(1, { answer: 'x' }) keeps the second pair's question.
    const replace = (index: number, pair: Partial<SecurityAnswer>) =>
      field.change(pairs.map((old, at) => (at === index ? { ...old, ...pair } : old)))
    // The inner fields would otherwise look in the context for a store, which may differ from this
    // field's, and for options under their own names, such as "sq_field_0_answer".
    const ofRow = { formStore, validationOptions, required, disabled }
    const canChangeRows = !editOnly && !disabled
    // Rows are keyed and named by position. When the first of three is removed, the second pair
    // moves into the fields named "sq_field_0_…" and reaches them through their value props.
    return (
      <ThemedView>
        {pairs.map(({ question, answer }, index) => (
          <ThemedView key={index}>
            {canChangeRows && pairs.length > minQuestions() && (
              <ThemedView style={styles.removeRow}>
                <Link onPress={() => field.change(pairs.filter((_, at) => at !== index))}>
                  {Globals.translate('register.security.remove_question')}
                </Link>
              </ThemedView>
            )}
            {!editOnly && (
              <FormSelection
                {...ofRow}
                name={`sq_field_${index}_question`}
                label={Globals.translate('register.securityQ.label', '', { index: index + 1 })}
                placeholder={Globals.translate('registration.securityQuestion.placeholder')}
                items={questionItems(pairs)}
                value={question}
                // The answer belonged to the previous question.
                onChange={(chosen) => replace(index, { question: chosen, answer: '' })}
              />
            )}
            <FormInput
              {...ofRow}
              name={`sq_field_${index}_answer`}
              label={editOnly ? question : Globals.translate('register.securityA.label', '', { index: index + 1 })}
              placeholder={
                Globals.Features('registration.securityAnswersHasPlaceholder')
                  ? Globals.translate('register.securityA.place_holder')
                  : ''
              }
              value={answer}
              onChange={(text) => replace(index, { answer: text })}
            />
          </ThemedView>
        ))}
        {canChangeRows &&
          pairs.length < maxQuestions &&
          Boolean(Globals.Features('registration.addCustomSecurityQuestion')) && (
            <Button
              label={Globals.translate('register.security.add_question')}
              onPress={() => field.change([...pairs, { question: freeQuestion(pairs), answer: '' }])}
              style={styles.add}
              labelStyle={styles.addText}
            />
          )}
      </ThemedView>
    )
  },
  { read: ({ value }) => (value?.length ? value : firstAnswers()) },
)

const styles = createStyle({
  removeRow: { marginBottom: 8, flexDirection: 'row', justifyContent: 'flex-end' },
  add: { marginBottom: 16, borderWidth: 0, backgroundColor: '@formSecurityButtonBackground' },
  addText: { color: '@formSecurityButtonText' },
})
