/*
 * Checks the merge rule by rule, then two guarantees that callers build on: the result can be
 * changed without touching a layer, and names that reach a prototype are refused. The strict
 * comparison matters, as it tells a member set to `undefined` from a missing one.
 */
import { mergeLayers } from './mergeLayers'

type Tree = Record<string, unknown>

const pattern = /^a$/
const load = () => undefined

test.each<[string, Tree[], Tree]>([
  ['records merge member by member', [{ a: { x: 1, y: 1 } }, { a: { y: 2, z: 2 } }], { a: { x: 1, y: 2, z: 2 } }],
  ['a later list replaces the whole list', [{ a: [1, 2, 3] }, { a: [4] }], { a: [4] }],
  ['a record replaces a flag', [{ a: false }, { a: { x: 1 } }], { a: { x: 1 } }],
  [
    'a third layer merges into what replaced a flag',
    [{ a: false }, { a: { x: 1 } }, { a: { y: 2 } }],
    { a: { x: 1, y: 2 } },
  ],
  ['a flag replaces a record', [{ a: { x: 1 } }, { a: false }], { a: false }],
  [
    'patterns and functions are values',
    [
      { a: { x: 1 }, b: 1 },
      { a: pattern, b: load },
    ],
    { a: pattern, b: load },
  ],
  ['an unset entry clears the one beneath', [{ a: { x: 1 } }, { a: { x: undefined } }], { a: { x: undefined } }],
])('%s', (_rule, layers, merged) => {
  // Only the names at the top of each layer are compared, enough to notice a member added to or
  // removed from it.
  const before = structuredClone(layers.map((layer) => Object.keys(layer)))
  expect(mergeLayers<Tree>(...layers)).toStrictEqual(merged)
  expect(layers.map((layer) => Object.keys(layer))).toEqual(before)
})

test('the result shares no record with its layers', () => {
  const layer = { a: { x: { y: 1 } } }
  const merged = mergeLayers<typeof layer>(layer)
  merged.a.x.y = 2
  expect(layer.a.x.y).toBe(1)
})

test('no layer can pollute prototypes', () => {
  jest.spyOn(console, 'warn').mockImplementation()
  // `JSON.parse` makes `__proto__` an ordinary own member, as in a server's answer. An object
  // literal would set the prototype instead, and the merge would never see the name.
  const hostile = JSON.parse('{"__proto__":{"bad":1},"a":{"constructor":{"prototype":{"bad":1}},"good":1}}') as Tree
  const merged = mergeLayers<Tree>({ a: {} }, hostile)
  expect(merged).toStrictEqual({ a: { good: 1 } })
  expect(({} as Tree).bad).toBeUndefined()
})
