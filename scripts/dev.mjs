// For development: the sandbox server, and the app with hot reload.
import { spawn } from 'node:child_process'

const port = process.env.SANDBOX_PORT ?? '4000'
const env = {
  ...process.env,
  SANDBOX_PORT: port,
  // Not the last build as well: it would not change with the code.
  SANDBOX_WEB: '',
  EXPO_PUBLIC_SANDBOX: `localhost:${port}`,
  EXPO_NO_DOTENV: '1',
  EXPO_OFFLINE: '1',
  EXPO_NO_TELEMETRY: '1',
}
const children = [
  spawn('tsx', ['watch', '--clear-screen=false', 'sandbox/main.ts'], { stdio: 'inherit', env }),
  spawn('expo', ['start', '--web'], { stdio: 'inherit', env }),
]
const stop = () => children.forEach((child) => child.kill())
for (const child of children)
  child.on('exit', (status) => {
    stop()
    process.exitCode = status ?? 0
  })
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, stop)
