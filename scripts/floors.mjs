// Imports run down the list of rooms only. What a lower room needs from a higher one reaches it by registration.
import { readdirSync, readFileSync, statSync } from 'node:fs'
import { dirname, join, relative, resolve } from 'node:path'

const root = resolve(import.meta.dirname, '..')
const features = 'cms sports betslip mybets casino payments registration account safer-gambling rewards social'
const floors = [
  ['app'],
  ['navigation'],
  features.split(' '),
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
/**
 * Numbers the rooms by row from the top: 'app' is 0, 'sports' is 2 and 'brand' is 12. The features
 * share one row, and so one number.
 */
const floorOf = new Map(floors.flatMap((rooms, floor) => rooms.map((room) => [room, floor])))
// The wire format, the bet maths and the table of display groups are the operator's too.
const shared = /^src\/core\/(wire|bets\/|marketDisplayGroups)/

function* files(folder) {
  for (const name of readdirSync(folder)) {
    const path = join(folder, name)
    if (statSync(path).isDirectory()) yield* files(path)
    else if (/\.tsx?$/.test(name)) yield path
  }
}

const problems = []
const seen = new Map()
/**
 * 'src/ui/controls/Button' gives 'ui', while a path outside src gives its top folder, such as
 * 'sandbox'.
 */
const roomOf = (path) => (path.startsWith('src/') ? path.split('/')[1] : path.split('/')[0])

for (const top of ['src', 'sandbox']) {
  for (const file of files(join(root, top))) {
    const from = relative(root, file)
    const test = /\.test\.tsx?$|\/test\//.test(from)
    const text = readFileSync(file, 'utf8')
    // With case and extension gone, `Card.ts` and `card.tsx` get the same key and are reported as
    // a pair.
    const plain = from.toLowerCase().replace(/\.tsx?$/, '')
    if (seen.has(plain)) problems.push(`${from} and ${seen.get(plain)}: one file where letter case does not count`)
    seen.set(plain, from)
    for (const [, target] of text.matchAll(/(?:from|import|require\(|import\()\s*['"](\.{1,2}\/[^'"]+)['"]/g)) {
      const to = relative(root, resolve(dirname(file), target))
      const [a, b] = [roomOf(from), roomOf(to)]
      // Sandbox files are judged by `shared` alone. The `continue` comes before the exemption for
      // tests below, so sandbox tests are held to this rule too.
      if (top === 'sandbox') {
        if (to.startsWith('src/') && !shared.test(to)) problems.push(`${from}: the operator must not use ${to}`)
        continue
      }
      if (a === b || test) continue
      // Only a strictly higher target is refused. 'ui' (6) must not import from 'sports' (2), but
      // 'sports' may import from 'casino', as both are 2. A room missing from `floors` is reported
      // first, since it has no number to compare.
      if (to.startsWith('sandbox')) problems.push(`${from}: the app must not use ${to}`)
      else if (!floorOf.has(a) || !floorOf.has(b)) problems.push(`${from}: ${floorOf.has(a) ? b : a} is no known room`)
      else if (floorOf.get(a) > floorOf.get(b)) problems.push(`${from}: ${a} must not import from ${b} (${to})`)
    }
    if (/(^|\/)index\.tsx?$/.test(from) && from !== 'src/core/index.ts') problems.push(`${from}: no barrels`)
  }
}

for (const problem of problems) console.error(problem)
if (problems.length) process.exit(1)
console.log('floors: every import runs down')
