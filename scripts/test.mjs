// All checks that must pass before a change lands. Independent steps run in parallel.
import { spawn } from 'node:child_process'
import { mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { findChromium } from './chromium.mjs'
import './twins.mjs'

const scratch = mkdtempSync(join(tmpdir(), 'velmora-test-'))
const results = {
  unit: join(scratch, 'unit.json'),
  phones: join(scratch, 'phones.json'),
  journeys: join(scratch, 'journeys.json'),
}
const failed = []

/**
 * Runs one command and notes a failure in `failed` instead of throwing, so the other steps go on.
 * Output is held back and printed only on failure, in one piece, so that parallel steps don't mix
 * their lines.
 */
async function step(name, command, ...args) {
  const start = Date.now()
  const output = []
  const status = await new Promise((resolve) => {
    const child = spawn(command, args, { stdio: ['ignore', 'pipe', 'pipe'], env: { ...process.env, FORCE_COLOR: '0' } })
    child.stdout.on('data', (text) => output.push(text))
    child.stderr.on('data', (text) => output.push(text))
    // A command that can't be started counts as status 1. If `close` follows, its `resolve` has no
    // effect.
    child.on('error', (error) => {
      output.push(Buffer.from(String(error)))
      resolve(1)
    })
    // `close` comes after both output streams have ended, so no output is lost. A process killed
    // by a signal gives null, which counts as failed.
    child.on('close', resolve)
  })
  const seconds = ((Date.now() - start) / 1000).toFixed(1)
  console.log(`${status === 0 ? 'ok    ' : 'FAILED'} ${name} (${seconds} s)`)
  if (status !== 0) {
    failed.push(name)
    console.log(Buffer.concat(output).toString())
  }
}

/**
 * A missing or unreadable report counts as zero tests.
 */
function counts(file, read) {
  try {
    return read(JSON.parse(readFileSync(file, 'utf8')))
  } catch {
    return { passed: 0, failed: 0 }
  }
}

await Promise.all([
  step('types', 'tsc', '--noEmit'),
  step('lint', 'oxlint'),
  step('layers', 'node', 'scripts/layers.mjs'),
  step('lock', 'node', 'scripts/lock.mjs'),
  step('format', 'oxfmt', '--check'),
  step('web build', 'node', 'scripts/build.mjs', 'sandbox'),
])
await step('unit tests', 'jest', '--json', `--outputFile=${results.unit}`)
await step('phone journeys', 'jest', '--config=e2e/phone/jest.config.js', '--json', `--outputFile=${results.phones}`)
await Promise.all([
  step('Android bundle', 'node', 'scripts/build.mjs', 'android'),
  step('iOS bundle', 'node', 'scripts/build.mjs', 'ios'),
])
try {
  // Each step copies `process.env` when it starts, so the journeys receive this path. If no
  // browser is found, the error is recorded like a failed step and the summary is still printed.
  process.env.CHROMIUM = findChromium()
  await step('journeys', 'tsx', 'e2e/run.ts', `--report=${results.journeys}`)
} catch (error) {
  failed.push('journeys')
  console.log(`FAILED journeys: ${error.message}`)
}

const ofJest = (report) => ({ passed: report.numPassedTests, failed: report.numFailedTests })
const suites = [
  counts(results.unit, ofJest),
  counts(results.phones, ofJest),
  counts(results.journeys, (report) => report),
]
const total = (outcome) => suites.reduce((sum, suite) => sum + suite[outcome], 0)
// The reports have been read into `suites` by now, so the folder can go.
rmSync(scratch, { recursive: true, force: true })

if (failed.length) console.log(`\nFailed: ${failed.join(', ')}`)
console.log(`\n${total('passed')} passed, ${total('failed')} failed`)
// The exit code depends on the steps, not on the test counts: a type error fails the run even with
// 0 failed tests.
process.exit(failed.length ? 1 : 0)
