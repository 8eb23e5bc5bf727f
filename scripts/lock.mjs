// Checks that every package of the lock file has a hash, without which npm would install an altered one unnoticed.
import { readFileSync } from 'node:fs'

const { packages } = JSON.parse(readFileSync(new URL('../package-lock.json', import.meta.url), 'utf8'))
const open = Object.keys(packages).filter((path) => path && !packages[path].integrity)
for (const path of open) console.error(`package-lock.json: ${path} has no integrity hash`)
if (open.length) {
  console.error('Copy the hashes from a lock that `npm install --package-lock-only` makes in an empty folder.')
  process.exit(1)
}
console.log('lock: every package has a hash')
