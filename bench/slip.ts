import { autorun } from 'mobx'
import { core, type Bet } from '@/core'
import { offer, press } from '@/core/test/slip'

// `tsx --tsconfig bench/tsconfig.json bench/slip.ts`: how long the slip takes to recompute after one more press.

const { betslip } = core
const rounds = 200

const shown = ({ name, price, stake, toWin, bonuses, numberOfBets, open, priceIncreased }: Bet) =>
  [name, price, stake, toWin, bonuses, numberOfBets, open, priceIncreased] as const

autorun(() => {
  const { singles, parlay, sameGameParlays, teasers, systemBets } = betslip.betslip
  for (const bet of [...singles, parlay ?? [], ...sameGameParlays, ...teasers, ...systemBets].flat()) shown(bet)
  return [betslip.totalStake, betslip.totalPayout, betslip.placeBetStatusText]
})

for (const count of [2, 14]) {
  const times = Array.from({ length: rounds }, (_, round) => {
    const ids = Array.from({ length: count }, (_leg, position) => round * 20 + position + 1)
    for (const id of ids) offer(id)
    betslip.clear()
    press(...ids.slice(0, -1))
    const start = performance.now()
    press(...ids.slice(-1))
    return performance.now() - start
  }).sort((one, other) => one - other)
  const [half = 0, most = 0] = [0.5, 0.95].map((share) => times[rounds * share])
  // oxlint-disable-next-line no-console
  console.log(
    `selection ${count}: ${half.toFixed(2)} ms, in 95% of cases below ${most.toFixed(2)} ms (one frame: 16 ms)`,
  )
}

// The channel to the browser's other tabs would keep Node running.
process.exit()
