/**
 * Loads the Expo config under changed environment variables and checks two things: which settings
 * make loading it throw, and which website paths the Android intent filters claim. The cases put a
 * modified copy in place of process.env, and the hook after each test restores the object kept
 * here, so no setting leaks into the next case.
 */
const before = process.env

afterEach(() => void (process.env = before))

// Hosts are given bare: a scheme or a trailing slash is refused. A list is checked entry by entry,
// so one bad host after a good one is enough to stop the build, while a space after the comma does
// no harm.
test.each([
  ['PROD_HOST', 'api.operator.example', true],
  ['PROD_HOST', 'https://api.operator.example', false],
  ['PROD_WEB_HOST', 'bet.operator.example/', false],
  ['HIDDEN_HOST', '', false],
  ['CHECKOUT_HOST', '', true],
  ['CHECKOUT_SCRIPT_HOSTS', 'js.one.example, js.two.example', true],
  ['CHECKOUT_SCRIPT_HOSTS', 'js.one.example,https://js.two.example', false],
  ['SANDBOX', 'localhost:4000', true],
  ['SANDBOX', 'same-origin', true],
  ['SANDBOX', 'http://localhost:4000', false],
])('a build with %s=%j is made: %s', (setting, value, isMade) => {
  const name = `EXPO_PUBLIC_${setting}`
  process.env = { ...before, [name]: value }
  // A fresh module registry makes the config run again and read the environment just set. With the
  // ordinary registry a config loaded earlier would be returned from the cache, and the case would
  // check nothing.
  const read = () => jest.isolateModules(() => void jest.requireActual('../../app.config.js'))
  // The message must contain the variable's full name, so an error with some other cause does not
  // pass for a refusal of this setting.
  if (isMade) expect(read).not.toThrow()
  else expect(read).toThrow(name)
})

test("Android leaves the website's other pages to the browser", () => {
  const { android } = jest.requireActual('../../app.config.js')({ config: {} })
  const claims: { path?: string; pathPrefix?: string }[] = android.intentFilters[0].data
  // Follows Android's two kinds of path rule: a prefix claims whatever begins with it, a plain
  // path only the identical link. A prefix that is too short would therefore also claim pages that
  // belong in the browser, which the last expectation guards against.
  const isClaimed = (link: string) =>
    claims.some(({ path, pathPrefix }) => (pathPrefix ? link.startsWith(pathPrefix) : link === path))
  expect(['/en-us/', '/en-us/deposit/confirm', '/en-us/live', '/sports/tennis'].filter(isClaimed)).toHaveLength(4)
  expect(['/en-us/terms-and-conditions', '/reset-password', '/account/reset'].filter(isClaimed)).toEqual([])
})
