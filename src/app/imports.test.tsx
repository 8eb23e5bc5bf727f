import { readdirSync } from 'node:fs'
import { Globals } from '@/base/Globals'
import { Hook } from '@/base/hook'
import { WebSocketEventEmitter } from '@/net/WebSocketEventEmitter'

const mockRegistered: string[] = []

/** Notes the line in the app that called. */
function mockNote(what: string): void {
  const lines = new Error().stack?.match(/src\/[^)\s]+/g) ?? []
  const caller = lines.find((line) => !/^src\/(app\/imports\.test|base\/hook|net\/WebSocketEventEmitter)\./.test(line))
  // The core's singletons react only to the core's own state.
  if (!caller?.startsWith('src/core/')) mockRegistered.push(`${caller} ${what}`)
}

jest.mock('mobx', () => {
  const { reaction, autorun, ...others } = jest.requireActual('mobx')
  const noted =
    (start: typeof reaction) =>
    (...values: unknown[]) => (mockNote('starts a reaction'), start(...values))
  return { ...others, reaction: noted(reaction), autorun: noted(autorun) }
})
jest.mock('@/base/hook', () => {
  const { slot, lateSlot, ...others } = jest.requireActual('@/base/hook')
  const noted = (make: typeof slot) => (fallback: unknown) =>
    Object.assign(make(fallback), { fill: () => mockNote('fills a slot') })
  return { ...others, slot: noted(slot), lateSlot: noted(lateSlot) }
})
jest.mock('@/ui/overlays/modalRegistry', () => ({
  ...jest.requireActual('@/ui/overlays/modalRegistry'),
  registerModal: () => mockNote('registers a modal'),
}))
jest.mock('@react-native/assets-registry/registry', () => ({}), { virtual: true })
Object.assign(globalThis, { __prefetchImport: () => {} })

test('importing a module registers nothing, which a feature does in its start(), and reads no setting too early', () => {
  jest.spyOn(Hook.prototype, 'add').mockImplementation(() => (mockNote('listens to a hook'), () => {}))
  jest.spyOn(WebSocketEventEmitter.prototype, 'on').mockImplementation(() => (mockNote('listens to pushes'), () => {}))
  const { Features } = Globals
  jest
    .spyOn(Globals, 'Features')
    .mockImplementation((path) => (mockNote("reads a setting before the server's are there"), Features(path)))
  const modules = readdirSync('src', { recursive: true, encoding: 'utf8' }).filter(
    (name) => /\.tsx?$/.test(name) && !/\.(test|bench|d)\.|(^|\/)(test|__mocks__)\/|^app\/entry/.test(name),
  )
  for (const name of modules) require(`@/${name.replace(/(\.web)?\.tsx?$/, '')}`)
  expect(modules.length).toBeGreaterThan(1000)
  expect(mockRegistered).toEqual([])
})
