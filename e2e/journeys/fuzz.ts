// FUZZ_ROUNDS=200 makes a long run, and FUZZ_SEED names its first seed.
import { profiles } from '@sandbox/world/ClientSettings'
import { Round } from '../fuzz/Round'
import { journey } from '../journey'

const firstSeed = Number(process.env.FUZZ_SEED ?? 1)
const rounds = Number(process.env.FUZZ_ROUNDS ?? 2)

const profileNames = [undefined, ...Object.keys(profiles)]
/** A fixed time, so that a seed meets the same events and replies on any day. */
const clock = { fixed: Date.UTC(2026, 9, 18, 18) }

for (let seed = firstSeed; seed < firstSeed + rounds; seed++)
  journey(`fuzz: seed ${seed}`, (journey) => new Round(journey, seed).run(), {
    world: { clock, profile: profileNames[seed % profileNames.length] },
    browser: { reducedMotion: 'reduce', deviceScaleFactor: 1 },
    // A corrupted URL or size makes the browser complain. The round itself looks for the app's errors.
    expected: /^(?!\w*Error)/,
  })
