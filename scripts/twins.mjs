// The compiler checks callers against the file without a suffix only. This writes a file that has it compare each
// `.web`, `.ios` and `.android` twin with that one. Run it before `tsc`.
import { existsSync, mkdirSync, readdirSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'

const root = join(import.meta.dirname, '..')
/** Types that differ by platform. Callers only pass them on, so the names are enough. */
const ownTypes = ['sports/price/priceParts']

const lines = readdirSync(join(root, 'src'), { recursive: true }).flatMap((file) => {
  const [, name, platform] = file.match(/^(.+)\.(web|ios|android)\.tsx?$/) ?? []
  if (!name || !['ts', 'tsx'].some((type) => existsSync(join(root, 'src', `${name}.${type}`)))) return []
  const common = `typeof import('@/${name}')`
  const wanted = ownTypes.includes(name) ? `Record<keyof ${common}, unknown>` : common
  return `;((twin: typeof import('@/${name}.${platform}')): ${wanted} => twin)`
})
mkdirSync(join(root, '.cache'), { recursive: true })
writeFileSync(join(root, '.cache/twins.ts'), `${lines.join('\n')}\nexport {}\n`)
