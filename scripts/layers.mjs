// Checks the import order: a folder imports only from folders on later lines of `layers`.
// Also checks that no module registers anything as a side effect of being imported.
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
const layerOf = new Map(layers.flatMap((folders, layer) => folders.map((folder) => [folder, layer])))
/** What the sandbox shares with the app: the wire format, the reply types and the bet maths. */
const sharedWithSandbox = /^src\/(core\/wire|core\/bets|net\/replies)\//
const importPattern = /(?:from|import|require\(|import\()\s*['"]((?:\.{1,2}|@|@sandbox)\/[^'"]+)['"]/g

const folderOf = (path) => (path.startsWith('src/') ? path.split('/')[1] : path.split('/')[0])

function pathOf(specifier, importer) {
  if (specifier.startsWith('@/')) return `src/${specifier.slice(2)}`
  if (specifier.startsWith('@sandbox/')) return specifier.slice(1)
  return relative(root, resolve(root, dirname(importer), specifier))
}

function importProblem(from, specifier) {
  if (specifier.startsWith('../')) return `write ${specifier} with the alias (@/… or @sandbox/…)`
  const to = pathOf(specifier, from)
  const [importer, imported] = [folderOf(from), folderOf(to)]
  if (importer === imported) return undefined
  if (importer === 'sandbox') return sharedWithSandbox.test(to) ? undefined : `the sandbox must not import ${to}`
  if (/\.test\.tsx?$|\/test\//.test(from)) return undefined
  const unknown = [importer, imported].find((folder) => !layerOf.has(folder))
  if (unknown) return `${unknown} is not a layer of the app (${to})`
  return layerOf.get(importer) < layerOf.get(imported) ? undefined : `${importer} must not import ${imported} (${to})`
}

/** Files that may act when imported: the entry, prefetches, and modules that set up only themselves in the platform. */
const mayActOnImport =
  /^src\/(app\/entry|app\/boot\/fetch\w+|platform\/(input\/backKey\.web|polyfills)|sports\/price\/priceParts(\.web)?|ui\/theme\/baseTextStyle\.web)\.tsx?$/
const declaration = /^(import|export|const|let|type|interface|function|async function|class|abstract class|declare) /
const registration =
  /\bon[A-Z]\w*\.add\(|\b(bus|getInstance\(\))\.on\(|\.fill\(\(|\b(reaction|autorun|register(Modal|Widget))\(/

/** Importing a module must change nothing else: listeners, slots and reactions are set up by a feature's start.ts. */
function sideEffects(file, source) {
  if (!file.startsWith('src/') || /\.(test|bench)\.tsx?$|\/(test|__mocks__)\//.test(file)) return []
  if (mayActOnImport.test(file)) return []
  const code = source.replace(/\/\*.*?\*\/|^\s*\/\/[^\n]*/gms, '').replace(/`[^`]*`/g, '``')
  const found = code.split('\n').filter((line) => {
    if (/^import '[.@]/.test(line)) return !line.includes('/boot/fetch')
    if (/^(export )?(const|let) \w+ = [\w.]+\(/.test(line)) return registration.test(line.split('=>')[0])
    return /^[a-z_(]/i.test(line) && !declaration.test(line) && !line.startsWith('dayjs.extend(')
  })
  // The core's singletons react only to the core's own state.
  if (file.startsWith('src/core/')) return found
  for (const [, name] of code.matchAll(/^(?:export )?const \w+ = new (\w+)/gm)) {
    const [body = ''] = new RegExp(`class ${name}\\b.*?^}`, 'ms').exec(code) ?? []
    const [constructor = ''] = /^ {2}constructor\(.*?(^ {2}}|\) \{})$/ms.exec(body) ?? []
    found.push(...constructor.split('\n').filter((line) => registration.test(line)))
  }
  return found
}

const files = ['src', 'sandbox']
  .flatMap((top) => readdirSync(join(root, top), { recursive: true }).map((name) => join(top, name)))
  .filter((file) => /\.tsx?$/.test(file))

const featureList = ['features', 'startEarlyFeatures']
  .map((name) => readFileSync(join(root, `src/app/boot/${name}.ts`), 'utf8').replace(/\/\*.*?\*\//gs, ''))
  .join()
const problems = []
const seen = new Map()
for (const file of files) {
  const key = file.toLowerCase().replace(/\.tsx?$/, '')
  if (seen.has(key)) problems.push(`${file} and ${seen.get(key)} collide on a case-insensitive file system`)
  seen.set(key, file)
  if (/(^|\/)index\.tsx?$/.test(file) && file !== 'src/core/index.ts') problems.push(`${file}: no barrels`)
  const source = readFileSync(join(root, file), 'utf8')
  for (const line of sideEffects(file, source))
    problems.push(`${file}: "${line.trim()}" runs on import; move it to the feature's start.ts`)
  if (/^src\/[\w-]+\/start\.ts$/.test(file) && !featureList.includes(`'@/${folderOf(file)}/start'`))
    problems.push(`${file} is never started; add it to src/app/boot/features.ts`)
  for (const [, specifier] of source.matchAll(importPattern)) {
    const problem = importProblem(file, specifier)
    if (problem) problems.push(`${file}: ${problem}`)
  }
}

for (const problem of problems) console.error(problem)
if (problems.length) process.exit(1)
console.log('layers: every import goes down and has no side effect')
