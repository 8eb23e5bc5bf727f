import { existsSync } from 'node:fs'
import { startSandbox } from './server'
import { demoPassword } from './world/accounts/accountRows'

const {
  SANDBOX_PORT,
  SANDBOX_HOST,
  SANDBOX_SITE,
  SANDBOX_EVENTS,
  SANDBOX_GAMES,
  SANDBOX_SEED,
  SANDBOX_WEB,
  SANDBOX_LOG,
} = process.env
const web = SANDBOX_WEB ?? 'dist/sandbox'
const number = (text: string | undefined) => (text ? Number(text) : undefined)
const port = number(SANDBOX_PORT) ?? 4000

async function main() {
  const sandbox = await startSandbox({
    port,
    host: SANDBOX_HOST,
    site: SANDBOX_SITE,
    seed: number(SANDBOX_SEED),
    events: number(SANDBOX_EVENTS),
    games: number(SANDBOX_GAMES),
    web,
    logRequests: SANDBOX_LOG === 'all',
  })
  const { sports, accounts, site } = sandbox.world
  console.log(`
  Velmora sandbox${existsSync(web) ? `\n  App       ${site}` : ''}
  Control   ${site}/sandbox
  World     ${sports.events.size} events, ${accounts.all.length} accounts, password ${demoPassword}
`)
  for (const signal of ['SIGINT', 'SIGTERM'] as const)
    process.once(signal, () => void sandbox.close().then(() => process.exit(0)))
}

main().catch((error: NodeJS.ErrnoException) => {
  const isTaken = error.code === 'EADDRINUSE'
  console.error(isTaken ? `Port ${port} is taken. Set SANDBOX_PORT to another, such as ${port + 1}.` : error.message)
  process.exit(1)
})
