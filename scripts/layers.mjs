// Checks the import order: a folder imports only from folders on later lines of `layers`.
import { readdirSync, readFileSync } from 'node:fs'
import { dirname, join, relative, resolve } from 'node:path'

const root = resolve(import.meta.dirname, '..')
/** Top first. Folders on one line don't import each other. */
const layers = [
  ['app'],
  ['navigation'],
  ['account', 'payments'],
  ['social', 'mybets', 'rewards', 'safer-gambling'],
  ['registration', 'casino'],
  ['cms'],
  ['sports'],
  ['betslip'],
  ['session'],
  ['forms'],
  ['net'],
  ['ui'],
  ['i18n'],
  ['base'],
  ['config'],
  ['core'],
  ['platform'],
  ['brand'],
]
/** A view shows what a store or a model has loaded. */
const isRequest = /^src\/net\/(requests\/|\w+(Service|Api|Client)$)/
/**
 * Row numbers from the top: 'app' is 0, 'account' and 'payments' are both 2, 'sports' is 6 and
 * 'ui' is 11.
 */
const layerOf = new Map(layers.flatMap((folders, layer) => folders.map((folder) => [folder, layer])))
/** What the sandbox shares with the app: the wire format, the reply types and the bet maths. */
const sharedWithSandbox = /^src\/(core\/wire|core\/bets|net\/replies)\//
/**
 * Matches static and dynamic imports and `require`, but only of relative or aliased paths, so
 * packages such as 'react' are left out. `matchAll` throws without the `g` flag.
 */
const importPattern = /(?:from|import|require\(|import\()\s*['"]((?:\.{1,2}|@|@sandbox)\/[^'"]+)['"]/g

const folderOf = (path) => (path.startsWith('src/') ? path.split('/')[1] : path.split('/')[0])

function pathOf(specifier, importer) {
  if (specifier.startsWith('@/')) return `src/${specifier.slice(2)}`
  if (specifier.startsWith('@sandbox/')) return specifier.slice(1)
  return relative(root, resolve(root, dirname(importer), specifier))
}

/**
 * Returns the text of the first rule broken, or undefined. The order counts: the rule for views
 * comes before the pass for imports within a folder, so it holds there too, and the sandbox is
 * judged before tests are let through, so its tests are bound as well.
 */
function importProblem(from, specifier) {
  if (specifier.startsWith('../')) return `write ${specifier} with the alias (@/… or @sandbox/…)`
  const to = pathOf(specifier, from)
  const [importer, imported] = [folderOf(from), folderOf(to)]
  if (/(?<!\.test)\.tsx$/.test(from) && isRequest.test(to))
    return `a view sends no requests (${to}); its store or model does`
  if (importer === imported) return undefined
  if (importer === 'sandbox') return sharedWithSandbox.test(to) ? undefined : `the sandbox must not import ${to}`
  if (/\.test\.tsx?$|\/test\//.test(from)) return undefined
  const unknown = [importer, imported].find((folder) => !layerOf.has(folder))
  if (unknown) return `${unknown} is not a layer of the app (${to})`
  // Equal rows fail as well: 'account' must not import 'payments' (2 and 2), while 'sports' (6)
  // may import 'ui' (11).
  return layerOf.get(importer) < layerOf.get(imported) ? undefined : `${importer} must not import ${imported} (${to})`
}

const files = ['src', 'sandbox']
  .flatMap((top) => readdirSync(join(root, top), { recursive: true }).map((name) => join(top, name)))
  .filter((file) => /\.tsx?$/.test(file))

/**
 * Block comments are cut out first, so an entry inside one does not count as started.
 */
const featureList = ['features', 'startEarlyFeatures']
  .map((name) => readFileSync(join(root, `src/app/boot/${name}.ts`), 'utf8').replace(/\/\*.*?\*\//gs, ''))
  .join()
const problems = []
const seen = new Map()
for (const file of files) {
  // A platform suffix stays in the key, so `Card.web.tsx` does not collide with `Card.tsx`.
  const key = file.toLowerCase().replace(/\.tsx?$/, '')
  if (seen.has(key)) problems.push(`${file} and ${seen.get(key)} collide on a case-insensitive file system`)
  seen.set(key, file)
  if (/(^|\/)index\.tsx?$/.test(file) && file !== 'src/core/index.ts') problems.push(`${file}: no barrels`)
  const source = readFileSync(join(root, file), 'utf8')
  // For src/cms/start.ts, one of the two lists must contain '@/cms/start' in single quotes.
  if (/^src\/[\w-]+\/start\.ts$/.test(file) && !featureList.includes(`'@/${folderOf(file)}/start'`))
    problems.push(`${file} is never started; add it to src/app/boot/features.ts`)
  for (const [, specifier] of source.matchAll(importPattern)) {
    const problem = importProblem(file, specifier)
    if (problem) problems.push(`${file}: ${problem}`)
  }
}

for (const problem of problems) console.error(problem)
if (problems.length) process.exit(1)
console.log('layers: every import goes down')
