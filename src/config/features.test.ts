/*
 * Checks the feature tree from three sides: values read from the built layers, the types of paths,
 * and changes made by server settings or by `setPath`. Most cases read the tree that the brand's
 * layers give, so a change to a brand value can fail them.
 */
import type * as Features from './features'
import { buildFeature, mergedFeatures, overrideFeatures, readFeature, setPath } from './features'
import type { FeaturePath } from './featureTypes'

test.each<[string, unknown]>([
  ['betslip.tabs', ['slip', 'open', 'settled', 'cashout']],
  ['home.tabs', ['POPULAR', 'PROMOTIONS', 'ALL_SPORTS']],
  ['bottomMenu', { v2: true, links: ['home', 'account', 'mybets', 'search'] }],
  ['abbreviations.D', 'Tie'],
  ['abbreviations.X', 'Tie'],
  ['abbreviations.A', 'Home'],
  ['account.compliance.inactiveSessionLogout.duration', 15],
  ['account.compliance.inactiveSessionLogout.inactivePopupWarning', 10],
  ['logoutOnAppKill', false],
  ['nfl.helmets', false],
  ['betslip.v3', undefined],
  ['no.such.member', undefined],
  ['skinTitle.length', undefined],
  ['betslip.constructor.name', undefined],
  ['', undefined],
])('the brand has %s at %j', (path, value) => {
  // The cast lets the rows with invalid paths compile. Those show that reading gives `undefined`
  // instead of descending into a string or finding an inherited member such as `constructor`.
  expect(buildFeature(path as FeaturePath)).toEqual(value)
})

// An expected error that does not occur is itself a compile error, so these lines fail type
// checking if paths become looser.
test('the compiler checks a path and knows its type', () => {
  // @ts-expect-error A misspelt path.
  buildFeature('betslip.maxNumberSelection')
  // @ts-expect-error A number is not a string.
  buildFeature('betslip.maxNumberSelections') satisfies string
  // @ts-expect-error Only the server sets this one, so it may be missing.
  buildFeature('customerName') satisfies string
  expect(buildFeature('account.wallet.notIncludeInAvailableBalance') satisfies string[]).toEqual(['FREEBET', 'REWARD'])
})

test('passwords may hold any characters in this market', () => {
  // Needs 8 to 20 characters with a lower-case letter, a capital and a digit: "Passw0rd" just
  // fits.
  expect(buildFeature('regx.password')).toEqual(/^(?=.*[a-z])(?=.*[A-Z])(?=.*\d)(.{8,20})$/)
})

test('customers can pick every state but the district and the territories', () => {
  const states = buildFeature('registration.listOfStates.US.states')
  expect(states).toHaveLength(55)
  expect(states.filter((state) => !state.active).map((state) => state.value)).toEqual(['DC', 'MP', 'PR', 'VI'])
})

test("the server's settings are merged into a new tree", () => {
  const live = overrideFeatures({ api: { v3: false }, betslip: { tabs: ['slip'] }, bottomMenu: { v3: true } })
  expect(readFeature(live, 'api.v3')).toBe(false)
  // The built tree keeps its own value, so the override did not write into it.
  expect(buildFeature('api.v3')).toBe(true)
  // A list is replaced whole, while the record below is merged member by member.
  expect(readFeature(live, 'betslip.tabs')).toEqual(['slip'])
  expect(readFeature(live, 'bottomMenu')).toMatchObject({ v2: true, v3: true })
  expect(overrideFeatures()).toEqual(mergedFeatures())
})

test('settings are written by path', () => {
  const tree: Record<string, unknown> = {}
  setPath(tree, 'betslip.v2', true)
  setPath(tree, 'betslip.tabs', ['slip'])
  setPath(tree, 'login', true)
  // `login` already holds `true`; the longer path replaces it with a branch.
  setPath(tree, 'login.v2', true)
  expect(tree).toEqual({ betslip: { v2: true, tabs: ['slip'] }, login: { v2: true } })
})

// These names lead to objects shared by the whole program. The tree must stay empty, without even
// a leftover `a` branch.
test.each(['__proto__.bad', 'a.__proto__.bad', 'constructor.prototype.bad', 'a.constructor'])('refuses %s', (path) => {
  const warn = jest.spyOn(console, 'warn').mockImplementation()
  const tree = {}
  setPath(tree, path, true)
  expect(tree).toEqual({})
  expect(({} as Record<string, unknown>).bad).toBeUndefined()
  expect(warn).toHaveBeenCalled()
})

test('nothing reads the tree before the jurisdiction is known', () => {
  jest.isolateModules(() => {
    // A fresh copy of the module, without the state that the copy imported above already has.
    const early = jest.requireActual<typeof Features>('./features')
    expect(early.mergedFeatures).toThrow('before the jurisdiction is known')
  })
})
