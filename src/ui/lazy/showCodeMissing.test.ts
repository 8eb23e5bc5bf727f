import { setCustomer } from '@/core/test/setCustomer'
import { alertQueue } from '@/ui/overlays/alertQueue'
import { showCodeMissing } from './showCodeMissing'

test('a modal that was given up takes back no message of another', () => {
  const cancel = jest.fn()
  const withdraw = showCodeMissing(() => {})
  showCodeMissing(() => {}, cancel)
  alertQueue.answer()
  withdraw()
  alertQueue.answer(alertQueue.current?.buttons[0])
  expect(cancel).toHaveBeenCalled()
})

test('a modal can still be given up after the end of the session in which it was opened', () => {
  setCustomer({ accountId: '1001' })
  const cancel = jest.fn()
  showCodeMissing(() => {}, cancel)
  setCustomer()
  alertQueue.answer(alertQueue.current?.buttons[0])
  expect(cancel).toHaveBeenCalled()
})
