// What the bundler can't be told to do for the web build.
import { createHash } from 'node:crypto'
import { mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'

const bundlerFolder = '/_expo/static/js/web/'
const bundlerUrl = new RegExp(`${bundlerFolder}([^"'/]+\\.js)`, 'g')
/** The chunks that every start loads after the entry. */
const bootChunks = ['StartupScreen', 'AppRoot', 'firstTexts']

/** Each `import()` lists every chunk that it needs, and hashes don't compress: short URLs keep the first load small. */
function shortUrl(name) {
  const hash = createHash('sha256').update(name).digest('base64url').slice(0, 7)
  return name.startsWith('__shared') ? `/js/${hash}.js` : `/js/${name.replace(/-[0-9a-f]+\.js$/, '')}.${hash}.js`
}

const withShortUrls = (text) => text.replace(bundlerUrl, (_, name) => shortUrl(name))

function bootUrls(code) {
  const imports = code.flatMap((text) => text.match(/\["\/js\/[^\]]*\]/g) ?? [])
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
  const read = (url) => withShortUrls(readFileSync(join(folder, url), 'utf8'))
  const names = readdirSync(join(folder, bundlerFolder)).filter((name) => name.endsWith('.js'))
  const chunks = new Map(names.map((name) => [shortUrl(name), read(bundlerFolder + name)]))
  if (chunks.size < names.length) throw new Error('Two chunks share a short URL')

  const preloads = bootUrls([...chunks.values()]).map(preload)
  const html = read('index.html').replace('</body>', `${preloads.join('')}</body>`)
  writeFileSync(join(folder, 'index.html'), html)
  rmSync(join(folder, bundlerFolder), { recursive: true })
  mkdirSync(join(folder, 'js'))
  for (const [url, code] of chunks) writeFileSync(join(folder, url), html.includes(url) ? compileHint + code : code)
}
