// Finds a Chromium: the setting CHROMIUM, then the names on PATH. Debian's is installed where that is possible.
import { spawnSync } from 'node:child_process'
import { accessSync, constants } from 'node:fs'
import { delimiter, join } from 'node:path'

// The headless shell comes first: without the browser's own interface a journey takes half the processor time.
const names = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome-stable', 'google-chrome']

function onPath() {
  for (const name of names)
    for (const folder of (process.env.PATH ?? '').split(delimiter)) {
      try {
        accessSync(join(folder, name), constants.X_OK)
        return join(folder, name)
      } catch {
        // not here
      }
    }
  return undefined
}

export function findChromium() {
  const found = process.env.CHROMIUM || onPath()
  if (found) return found

  if (process.getuid?.() === 0 && spawnSync('apt-get', ['--version']).status === 0) {
    console.log('Installing Chromium ...')
    const env = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' }
    spawnSync('apt-get', ['update', '-qq'], { stdio: 'ignore', env })
    spawnSync('apt-get', ['install', '-y', '-qq', '--no-install-recommends', names[0]], { stdio: 'ignore', env })
    const installed = onPath()
    if (installed) return installed
  }
  throw new Error(
    'No Chromium found. Install one (Debian, Ubuntu: "sudo apt-get install chromium"), or name it: CHROMIUM=/path/to/chromium npm test',
  )
}
