import { Globals } from '@/base/Globals'
import { minSecurityQuestionsCount } from '@/forms/formSlots'
import type { SecurityAnswer } from '@/forms/FormStore'

export const maxQuestions = 7

/** At most as many as there are, whatever the settings say. */
export const minQuestions = (): number =>
  Math.min(minSecurityQuestionsCount() ?? Globals.Features('registration.minSecurityQuestions') ?? 0, maxQuestions)

/** The questions still available, as each can be used once. The server stores their texts. */
export const questionItems = (pairs: readonly SecurityAnswer[]) =>
  Array.from({ length: maxQuestions }, (_, index) => {
    const key: string = `register.security.question_${index + 1}`
    const label = Globals.translate(key)
    return { label, value: label, disabled: pairs.some(({ question }) => question === label) }
  })

/** The default question for a new pair. */
export const freeQuestion = (pairs: readonly SecurityAnswer[]): string =>
  Globals.Features('registration.disableSecurityQuestionsInitialSelect')
    ? ''
    : (questionItems(pairs).find(({ disabled }) => !disabled)?.value ?? '')

/** As many unanswered questions as the server requires. */
export function firstAnswers(): SecurityAnswer[] {
  const pairs: SecurityAnswer[] = []
  while (pairs.length < minQuestions()) pairs.push({ question: freeQuestion(pairs), answer: '' })
  return pairs
}

/** The server's format: the first pair on its own, the others as two lists. */
export function buildSecurityRequest([first, ...others]: readonly SecurityAnswer[]) {
  return {
    securityQuestion: first?.question ?? '',
    securityAnswer: first?.answer ?? '',
    ...(first && {
      additionalQuestions: others.map(({ question }) => question),
      additionalAnswers: others.map(({ answer }) => answer),
    }),
  }
}
