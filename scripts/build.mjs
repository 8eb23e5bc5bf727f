// Makes a production bundle: `build.mjs web`, `build.mjs android`, `build.mjs ios`. Cached until an input changes.
// `build.mjs sandbox` makes the web build of `npm start` and of the journeys.
import { spawn } from 'node:child_process'
import { createHash } from 'node:crypto'
import { existsSync, mkdirSync, readdirSync, readFileSync, renameSync, rmSync, statSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { finishWebBuild } from './finishWebBuild.mjs'

const root = fileURLToPath(new URL('..', import.meta.url))

// Plain exports in place of getters are smaller and faster, and safe because the lint refuses import cycles.
const web = { EXPO_UNSTABLE_LIVE_BINDINGS: 'false' }
/** Only the sandbox's own build talks to the server that serves it, has a tester's tools and ignores `.env`. */
const settings = {
  web,
  sandbox: { ...web, EXPO_PUBLIC_SANDBOX: 'same-origin', EXPO_NO_DOTENV: '1' },
  android: {},
  ios: {},
}

function* inputs(path) {
  if (!statSync(path).isDirectory()) yield path
  else for (const name of readdirSync(path).sort()) yield* inputs(join(path, name))
}

function fingerprint(target) {
  const hash = createHash('sha256')
  const env = Object.entries({ ...process.env, ...settings[target] }).filter(([name]) =>
    name.startsWith('EXPO_PUBLIC_'),
  )
  hash.update(JSON.stringify(env.sort()))
  for (const top of [
    ...readdirSync(root).filter((name) => name.startsWith('.env')),
    'src',
    'public',
    'scripts/finishWebBuild.mjs',
    'app.json',
    'app.config.js',
    'babel.config.js',
    'metro.config.js',
    'package-lock.json',
  ])
    for (const file of inputs(join(root, top)))
      if (!/\.test\.tsx?$/.test(file)) hash.update(file.slice(root.length)).update(readFileSync(file))
  return hash.digest('hex')
}

function isRunning(pid) {
  try {
    return process.kill(pid, 0)
  } catch {
    return false
  }
}

/** Builds that run at the same time would spoil each other in one folder. Removes what interrupted ones have left. */
function folderOfThisBuild(target) {
  const dist = join(root, 'dist')
  mkdirSync(dist, { recursive: true })
  for (const name of readdirSync(dist)) {
    const [, builder] = name.match(/\.unfinished-(\d+)$/) ?? []
    if (builder && !isRunning(Number(builder))) rmSync(join(dist, name), { recursive: true, force: true })
  }
  return join(dist, `${target}.unfinished-${process.pid}`)
}

export async function build(target, { quiet = false } = {}) {
  const platform = target === 'sandbox' ? 'web' : target
  const folder = join(root, 'dist', target)
  const stamp = join(folder, '.built')
  const wanted = fingerprint(target)
  if (existsSync(stamp) && readFileSync(stamp, 'utf8') === wanted) return { folder, fresh: false }

  // The last good build stays until this one is complete.
  const unfinished = folderOfThisBuild(target)
  const output = []
  const status = await new Promise((resolve) => {
    const child = spawn('expo', ['export', '--platform', platform, '--output-dir', unfinished], {
      cwd: root,
      env: { ...process.env, ...settings[target], EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', CI: '1' },
      stdio: ['ignore', 'pipe', 'pipe'],
    })
    for (const stream of [child.stdout, child.stderr])
      stream.on('data', (text) => {
        output.push(text)
        if (!quiet) process.stdout.write(text)
      })
    child.on('close', resolve)
  })
  if (status !== 0) throw new Error(`The ${target} build failed\n${quiet ? Buffer.concat(output) : ''}`)
  if (platform === 'web') await finishWebBuild(unfinished)
  writeFileSync(join(unfinished, '.built'), wanted)
  rmSync(folder, { recursive: true, force: true })
  renameSync(unfinished, folder)
  return { folder, fresh: true }
}

async function main(target) {
  if (!(target in settings)) throw new Error('Name a build: web, android, ios or sandbox')
  const { folder, fresh } = await build(target)
  console.log(`${fresh ? 'Built' : 'Unchanged'}: ${folder}`)
}

if (process.argv[1] === fileURLToPath(import.meta.url))
  main(process.argv[2]).catch((error) => {
    console.error(error.message)
    process.exit(1)
  })
