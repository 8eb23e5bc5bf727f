/*
 * Runs `openOutside` on one address per row and counts the calls that reach a spied
 * `Linking.openURL`.
 */
import { Linking } from 'react-native'
import { openOutside } from './openOutside'

const openURL = jest.spyOn(Linking, 'openURL')

test.each([
  ['https://www.example.com/a?b=1', true],
  ['http://www.example.com', true],
  ['mailto:help@example.com', true],
  ['tel:1-800-522-4700', true],
  ['javascript:alert(1)', false],
  ['file:///etc/passwd', false],
  ['intent://pay#Intent;scheme=bank;end', false],
  ['no address', false],
])('%s is opened: %s', (address, isOpened) => {
  jest.spyOn(console, 'warn').mockImplementation()
  // `openOutside` calls `catch` on the result, so the mock must return a promise; clearing drops
  // the previous row's calls.
  openURL.mockClear().mockResolvedValue(undefined as never)
  openOutside(address)
  expect(openURL).toHaveBeenCalledTimes(isOpened ? 1 : 0)
})
