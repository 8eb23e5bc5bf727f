import { Alert } from 'react-native'
import { device } from '@/platform/device'
import type { showAlert as ShowAlert } from './showAlert'

jest.mock('@/platform/device', () => ({ device: { isAndroid: false } }))

// With the file extension, or the web twin would be resolved.
const { showAlert } = jest.requireActual<{ showAlert: typeof ShowAlert }>('./showAlert.ts')

test.each([
  ['Android', true, 3],
  ['iOS', false, 4],
])('%s shows as many buttons as its alert supports', (_, isAndroid, shown) => {
  const alert = jest.spyOn(Alert, 'alert').mockImplementation()
  Object.assign(device, { isAndroid })
  const buttons = ['Yes', 'No', 'Later', 'Never'].map((text) => ({ text }))
  showAlert('Deposit?', 'Your balance is low.', buttons)
  expect(alert).toHaveBeenLastCalledWith('Deposit?', 'Your balance is low.', buttons.slice(0, shown), {
    cancelable: false,
  })
  expect(buttons).toHaveLength(4)
})
