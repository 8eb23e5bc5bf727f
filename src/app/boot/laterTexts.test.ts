import { existsSync, readFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { laterTexts } from '@/brand/translations/laterTexts'

/** What they import by `import()` waits for every text: pages, modals, late features and the header strips. */
const openers = /(routes|registerFirstModals|RegistrationStrips|boot\/features|envSelector|openGallery\.web)\.tsx?$/
/** Settings refer to texts of screens that are not loaded yet. */
const settings = /src\/(config|brand)\//

/** The source of every module that may run before the lazy texts have loaded. */
function earlyModules(): Map<string, string> {
  const found = new Map<string, string>()
  const open = [join(__dirname, '../entry.ts')]
  for (let file = open.pop(); file; file = open.pop()) {
    if (found.has(file) || settings.test(file)) continue
    const code = readFileSync(file, 'utf8')
    found.set(file, code)
    for (const [, how, target] of code.matchAll(
      /(?<!import type [^'\n]*)(from |import |import\()'((?:\.|@\/)[^']+)'/g,
    )) {
      if (how === 'import(' && openers.test(file)) continue
      const path = target!.startsWith('@/') ? join(__dirname, '../..', target!.slice(2)) : join(dirname(file), target!)
      open.push(...['.web.tsx', '.web.ts', '.tsx', '.ts'].map((end) => path + end).filter(existsSync))
    }
  }
  return found
}

test('nothing that shows before the lazy texts have loaded needs one of them', () => {
  const modules = [...earlyModules()]
  expect(modules.length).toBeGreaterThan(300)
  const keys = Object.keys(laterTexts)
  const missing = modules.flatMap(([file, code]) => [
    ...keys.filter((key) => code.includes(`'${key}'`)).map((key) => [file, key]),
    ...Array.from(code.matchAll(/translate\(\s*`([\w.]+)\$\{/g), ([, start]) => start!)
      .filter((start) => keys.some((key) => key.startsWith(start)))
      .map((start) => [file, start]),
  ])
  expect(missing).toEqual([])
})
