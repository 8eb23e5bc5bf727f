/*
 * Checks the native `showAlert` against a mocked `Alert.alert`: how many buttons reach the system,
 * and how alerts queue on Android. The tests play the system's part by calling the `onPress` and
 * `onDismiss` that it was handed. The module's state carries over between tests, so each one
 * answers what it has shown.
 */
import { Alert } from 'react-native'
import { device } from '@/platform/device'
import type * as ShowAlert from './showAlert'

// A plain object, so that a test can switch the platform by assignment.
jest.mock('@/platform/device', () => ({ device: { isAndroid: false } }))

// With its extension, or the web's twin would be resolved.
const { showAlert, alertsSeen, withdrawAlert } = jest.requireActual<typeof ShowAlert>('./showAlert.ts')

const alert = jest.spyOn(Alert, 'alert').mockImplementation()
const shownTitles = () => alert.mock.calls.map(([title]) => title)
const shownButtons = () => alert.mock.lastCall![2]!

// Clears the recorded calls, not the alerts that are still pending.
beforeEach(() => alert.mockClear())

test.each([
  ['Android', true, 3],
  ['iOS', false, 4],
])('%s shows as many buttons as its alert supports', (_, isAndroid, shown) => {
  Object.assign(device, { isAndroid })
  const texts = ['Yes', 'No', 'Later', 'Never']
  const buttons = texts.map((text) => ({ text }))
  showAlert('Deposit?', 'Your balance is low.', buttons)
  expect(alert).toHaveBeenLastCalledWith(
    'Deposit?',
    'Your balance is low.',
    expect.anything(),
    expect.objectContaining({ cancelable: false }),
  )
  expect(shownButtons().map(({ text }) => text)).toEqual(texts.slice(0, shown))
  // The caller's array must not be shortened along with the shown buttons.
  expect(buttons).toHaveLength(4)
  shownButtons()[0]!.onPress?.()
})

test('on Android an alert waits until the one before it is answered or dismissed, and is not seen before', async () => {
  Object.assign(device, { isAndroid: true })
  const seen = jest.fn()
  // Asked while Second is already waiting, so it has to come after it.
  showAlert('First', '', [{ text: 'OK', onPress: () => showAlert('Third', '') }])
  await alertsSeen()
  showAlert('Second', '', undefined, true)
  const secondSeen = alertsSeen().then(seen)
  expect(shownTitles()).toEqual(['First'])
  // Gives a promise that resolved too early the chance to call `seen`.
  await Promise.resolve()
  expect(seen).not.toHaveBeenCalled()
  shownButtons()[0]!.onPress!()
  await secondSeen
  expect(shownTitles()).toEqual(['First', 'Second'])
  alert.mock.lastCall![3]!.onDismiss!()
  expect(shownTitles()).toEqual(['First', 'Second', 'Third'])
  shownButtons()[0]!.onPress!()
})

test('on Android the next alert takes the place of a withdrawn one', () => {
  Object.assign(device, { isAndroid: true })
  const buttons = [{ text: 'OK' }]
  showAlert('Warning', 'Soon', buttons)
  // Kept from Warning's call, as `lastCall` will soon be that of Notice.
  const [, , , { onDismiss }] = alert.mock.lastCall as Required<Parameters<typeof Alert.alert>>
  withdrawAlert(buttons)
  showAlert('Notice', 'Now')
  // The system reports the alert that it has dropped.
  onDismiss!()
  // Would appear at once if the late `onDismiss` had been taken as the answer to Notice.
  showAlert('Later', '')
  expect(shownTitles()).toEqual(['Warning', 'Notice'])
  shownButtons()[0]!.onPress!()
  expect(shownTitles()).toEqual(['Warning', 'Notice', 'Later'])
  shownButtons()[0]!.onPress!()
})
