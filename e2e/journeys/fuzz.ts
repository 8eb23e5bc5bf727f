// FUZZ_ROUNDS=200 makes a long run, and FUZZ_SEED names its first seed. FUZZ_LOGS=folder saves each round's log.
import { profiles } from '@sandbox/world/ClientSettings'
import { Round } from '../fuzz/Round'
import { resendHalf, submitHalf } from '../fuzz/submit'
import { walk, walkers } from '../fuzz/walk'
import { journey } from '../journey'

const firstSeed = Number(process.env.FUZZ_SEED ?? 1)
const rounds = Number(process.env.FUZZ_ROUNDS ?? 2)

const profileNames = [undefined, ...Object.keys(profiles)]
/** A fixed time, so that a seed meets the same events and replies on any day and in any time zone. */
const clock = { fixed: Date.UTC(2026, 9, 18, 18), utc: true }

function fuzz(name: string, seed: number, play: (round: Round) => Promise<void>, profile?: string): void {
  journey(`fuzz: ${name}, seed ${seed}`, (journey) => new Round(journey, seed, name).run(play), {
    // Games go on, as the simulated clock makes that repeatable.
    world: { clock, profile, stepped: true, repeatable: false },
    browser: { reducedMotion: 'reduce', deviceScaleFactor: 1 },
    // A corrupted URL or size makes the browser complain. The round itself looks for the app's errors.
    expected: /^(?!\w*Error)/,
  })
}

for (let seed = firstSeed; seed < firstSeed + rounds; seed++) {
  // Every other walk is that of the customer who has the most to show.
  const username = walkers[seed % 2 ? 0 : (seed / 2) % walkers.length]!
  fuzz('walk', seed, (round) => walk(round, username), profileNames[seed % profileNames.length])
  fuzz('submits', seed, submitHalf)
  fuzz('resends', seed, resendHalf)
}
