import { Globals } from '@/base/Globals'
import { minSecurityQuestionsCount } from './formSlots'
import type { SecurityAnswer } from './FormStore'

export const maxQuestions = 7

export const minQuestions = (): number =>
  minSecurityQuestionsCount() ?? Globals.Features('registration.minSecurityQuestions') ?? 0

/** The questions to choose from. Their texts are what the operator keeps. Each can be asked once. */
export const questionItems = (pairs: readonly SecurityAnswer[]) =>
  Array.from({ length: maxQuestions }, (_, index) => {
    const key: string = `register.security.question_${index + 1}`
    const label = Globals.translate(key)
    return { label, value: label, disabled: pairs.some(({ question }) => question === label) }
  })

/** What a new pair asks first. */
export const freeQuestion = (pairs: readonly SecurityAnswer[]): string =>
  Globals.Features('registration.disableSecurityQuestionsInitialSelect')
    ? ''
    : (questionItems(pairs).find(({ disabled }) => !disabled)?.value ?? '')

/** As many questions as the operator wants, without an answer. */
export function firstAnswers(): SecurityAnswer[] {
  const pairs: SecurityAnswer[] = []
  while (pairs.length < minQuestions()) pairs.push({ question: freeQuestion(pairs), answer: '' })
  return pairs
}

/** Questions and answers as the operator takes them: the first pair by itself, the others in two lists. */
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
