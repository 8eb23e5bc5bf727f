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
