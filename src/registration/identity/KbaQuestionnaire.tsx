import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { Button } from '@/ui/controls/Button'
import { ThemedPicker, ThemedPickerItem } from '@/ui/controls/fields/ThemedPicker'
import { ModalBase } from '@/ui/overlays/ModalBase'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedScrollView, ThemedText, ThemedView } from '@/ui/theme/themed'
import { verifyNowStore as store } from './verifyNowStore'

/** Questions that only the customer should be able to answer. */
export const KbaQuestionnaire = observer(function KbaQuestionnaire() {
  return (
    <ModalBase isOpen={store.showKba} title="Please answer the following questions" onClose={store.onClose}>
      <ThemedScrollView key={store.step} contentContainerStyle={content}>
        {store.questionnaire?.questions.map(({ questionId, text, choices }) => (
          <ThemedView key={questionId}>
            <ThemedText style={styles.question}>{text}</ThemedText>
            <ThemedPicker
              accessibilityLabel={text}
              placeholder={Globals.translate('registration.securityQuestion.placeholder')}
              selectedValue={store.answers[questionId]}
              onValueChange={(choice) => store.answer(questionId, String(choice))}
            >
              {choices.map((choice) => (
                <ThemedPickerItem key={choice} label={choice} value={choice} />
              ))}
            </ThemedPicker>
          </ThemedView>
        ))}
        <Button
          label={Globals.translate('registration.autodoc.verify_now')}
          disabled={!store.valid}
          busy={store.loading}
          onPress={() => void store.onSubmit()}
        />
      </ThemedScrollView>
    </ModalBase>
  )
})

const content = { padding: 16, paddingBottom: 40, gap: 24 }

const styles = createStyle({ question: { marginBottom: 8, fontSize: 15, lineHeight: 20 } })
