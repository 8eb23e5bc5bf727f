import { setItemAsync } from 'expo-secure-store'
import type * as phone from './secureStorage'

jest.mock('expo-secure-store', () => ({ setItemAsync: jest.fn(), WHEN_UNLOCKED_THIS_DEVICE_ONLY: 'this device only' }))

test("a phone's secrets are kept out of backups", async () => {
  // By its full name, or this project would pick the web twin.
  const { secureStorage } = jest.requireActual<typeof phone>('./secureStorage.ts')
  await secureStorage.setItem('token', 'secret')
  expect(setItemAsync).toHaveBeenCalledWith('token', 'secret', { keychainAccessible: 'this device only' })
})
