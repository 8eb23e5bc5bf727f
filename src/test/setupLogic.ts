import './installBrand'

// The device's storage, in memory.
jest.mock('@react-native-async-storage/async-storage', () =>
  jest.requireActual('@react-native-async-storage/async-storage/jest/async-storage-mock'),
)

// The globals that the platform's web twins read on load.
Object.assign(globalThis, { window: Object.assign(new EventTarget(), { innerWidth: 390, innerHeight: 844 }) })

// Node has one too, which would keep the process alive and connect the tests.
Reflect.deleteProperty(globalThis, 'BroadcastChannel')
