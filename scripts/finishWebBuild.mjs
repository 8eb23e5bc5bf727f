// What the bundler can't be told to do for the web build.
import { createHash } from 'node:crypto'
import { mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { brotliCompress } from 'node:zlib'
import { tsImport } from 'tsx/esm/api'

const bundlerFolder = '/_expo/static/js/web/'
const bundlerUrl = new RegExp(`${bundlerFolder}([^"'/]+\\.js)`, 'g')
/** The boot can't begin without these chunks. */
const startupChunks = ['StartupScreen', 'firstTexts']
/** The app requests this one itself, while it waits for the server. */
const frameChunk = 'AppRoot'

/** This script changes the chunks after the bundler has named them by their content, and browsers never ask again. */
const ownCode = readFileSync(import.meta.filename)

/** Each `import()` lists every chunk that it needs, and hashes don't compress: short URLs keep the first load small. */
function shortUrl(name) {
  const hash = createHash('sha256').update(ownCode).update(name).digest('base64url').slice(0, 7)
  return name.startsWith('__shared') ? `/js/${hash}.js` : `/js/${name.replace(/-[0-9a-f]+\.js$/, '')}.${hash}.js`
}

/** Each chunk reports in this way that it has run. Its loader is always there before it. */
const completion = /\(function\(\)\{var s=typeof document.*?"(__expo_chunk_completion__)".*?\}\)\(\);/

const withShortCompletion = (code) => code.replace(completion, '$1.add(document.currentScript.src)')

const withShortUrls = (text) => text.replace(bundlerUrl, (_, name) => shortUrl(name))

/** The files that an `import()` of the chunk loads. */
function urlsOf(chunk, code) {
  const imports = code.flatMap((text) => text.match(/\["\/js\/[^\]]*\]/g) ?? [])
  // The import of the chunk itself is the shortest list that names it; all others need more besides.
  const [shortest] = imports.filter((list) => list.includes(`/${chunk}.`)).sort((a, b) => a.length - b.length)
  if (!shortest) throw new Error(`The web build has no chunk named ${chunk}`)
  return JSON.parse(shortest)
}

/** All code but the entry's runs only once the startup files are there, so its imports needn't list them again. */
const withoutFiles = (text, urls) =>
  text.replace(/\["\/js\/[^\]]*\]/g, (list) => JSON.stringify(JSON.parse(list).filter((url) => !urls.includes(url))))

/**
 * Requests the files once the page's tiny first script is there, which is one round trip after the entry. Requested
 * together they would share the bandwidth with it; this way the entry runs while they download.
 */
function withPreloads(html, urls) {
  const links = urls.map((url) => `<link rel="preload" as="script" href="${url}">`).join('')
  const request = `document.head.append(document.getElementById('preloads').content)`
  return html.replace('<script src=', `<template id="preloads">${links}</template><script onload="${request}" src=`)
}

const withoutComments = (html) => html.replace(/^\s*(\/\/.*|\/\*[^]*?\*\/)\n/gm, '').replace(/^\s+/gm, '')

/** On a slow network the page shows the brand's logo for seconds before any of its scripts could. */
async function withLogo(html) {
  const { logo } = await tsImport('../src/brand/images/logo.ts', import.meta.url)
  return html.replace('</style>', `  #root { background-image: url("${logo.uri}") }\n    </style>`)
}

/** Has Chromium compile the whole file on another thread while it downloads, not each function at its first call. */
const compileHint = '//# allFunctionsCalledOnLoad\n'

/** Leaves a copy at Brotli's best level beside the file: a tenth smaller than what a server has time for. */
async function writeBootFile(path, code) {
  writeFileSync(path, compileHint + code)
  writeFileSync(`${path}.br`, await promisify(brotliCompress)(compileHint + code))
}

export async function finishWebBuild(folder) {
  const read = (url) => withShortUrls(readFileSync(join(folder, url), 'utf8'))
  const names = readdirSync(join(folder, bundlerFolder)).filter((name) => name.endsWith('.js'))
  const chunks = new Map(names.map((name) => [shortUrl(name), withShortCompletion(read(bundlerFolder + name))]))
  if (chunks.size < names.length) throw new Error('Two chunks share a short URL')

  const filesOf = (chunk) => urlsOf(chunk, [...chunks.values()])
  const startupUrls = startupChunks.flatMap(filesOf)
  const html = await withLogo(withPreloads(withoutComments(read('index.html')), startupUrls))
  const frameUrls = filesOf(frameChunk)
  const isBootFile = (url) => html.includes(url) || frameUrls.includes(url)
  writeFileSync(join(folder, 'index.html'), html)
  rmSync(join(folder, bundlerFolder), { recursive: true })
  mkdirSync(join(folder, 'js'))
  await Promise.all(
    [...chunks].map(([url, code]) => {
      const text = url.startsWith('/js/entry.') ? code : withoutFiles(code, startupUrls)
      return (isBootFile(url) ? writeBootFile : writeFile)(join(folder, url), text)
    }),
  )
}
