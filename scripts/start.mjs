// The whole product on one machine: the web build and the sandbox server that serves it.
import { spawn } from 'node:child_process'
import { build } from './build.mjs'

console.log('Building the app (kept for the next start) ...')
const { folder } = await build('sandbox', { quiet: true })
const sandbox = spawn('tsx', ['sandbox/main.ts'], { stdio: 'inherit', env: { ...process.env, SANDBOX_WEB: folder } })
sandbox.on('exit', (status) => process.exit(status ?? 0))
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => sandbox.kill(signal))
