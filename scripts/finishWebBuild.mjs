// What the bundler can't be told to do for the web build.
import { createHash } from 'node:crypto'
import { readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'

const scripts = '/_expo/static/js/web/'
const scriptUrl = new RegExp(`${scripts}([^"'/]+\\.js)`, 'g')
/** The chunks that every start loads after the entry. */
const bootChunks = ['StartupScreen', 'AppRoot', 'firstTexts']

/** Each `import()` lists every chunk that it needs, and hashes don't compress: short ones keep the first load small. */
function shortName(name) {
  const hash = createHash('sha256').update(name).digest('base64url').slice(0, 7)
  return name.startsWith('__shared') ? `${hash}.js` : `${name.replace(/-[0-9a-f]+\.js$/, '')}.${hash}.js`
}

const withShortNames = (text) => text.replace(scriptUrl, (_, name) => scripts + shortName(name))

function bootUrls(code) {
  const imports = code.flatMap((text) => text.match(new RegExp(`\\["${scripts}[^\\]]*\\]`, 'g')) ?? [])
  const urls = bootChunks.flatMap((chunk) => {
    // The import of the chunk itself is the shortest list that names it; all others need more besides.
    const [shortest] = imports.filter((list) => list.includes(`/${chunk}.`)).sort((a, b) => a.length - b.length)
    if (!shortest) throw new Error(`The web build has no chunk named ${chunk}`)
    return JSON.parse(shortest)
  })
  return [...new Set(urls)]
}

/** Without it the browser learns of each chunk only when the one before it has run. */
const preload = (url) => `<link rel="preload" as="script" fetchpriority="low" href="${url}">`

/** Has Chromium compile the whole file on another thread while it downloads, not each function at its first call. */
const compileHint = '//# allFunctionsCalledOnLoad\n'

export function finishWebBuild(folder) {
  const directory = join(folder, scripts)
  const names = readdirSync(directory).filter((name) => name.endsWith('.js'))
  if (new Set(names.map(shortName)).size < names.length) throw new Error('Two chunks share a short name')
  const code = names.map((name) => {
    const text = withShortNames(readFileSync(join(directory, name), 'utf8'))
    rmSync(join(directory, name))
    writeFileSync(join(directory, shortName(name)), text)
    return text
  })
  const index = join(folder, 'index.html')
  const html = withShortNames(readFileSync(index, 'utf8')).replace(
    '</body>',
    `${bootUrls(code).map(preload).join('')}</body>`,
  )
  writeFileSync(index, html)
  for (const url of html.match(scriptUrl))
    writeFileSync(join(folder, url), compileHint + readFileSync(join(folder, url), 'utf8'))
}
