/*
 * Checks that the server's minimum sets the number of first pairs, up to maxQuestions.
 */
import { minSecurityQuestionsCount } from '@/forms/formSlots'
import { firstAnswers, maxQuestions } from './securityQuestions'

test.each([
  [2, 2],
  [500, maxQuestions],
])('a server that asks for %i questions gets %i', (asked, given) => {
  minSecurityQuestionsCount.fill(() => asked)
  expect(firstAnswers()).toHaveLength(given)
})
