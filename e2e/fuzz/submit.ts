import { membersOf } from '@/core/wire/checks'
import { parseJson } from '@/core/wire/parseJson'
import { actions, type Action } from './actions'
import { nameOf } from './Corrupter'
import { Customer } from './Customer'
import type { Reply } from './Lockstep'
import { disguise, pick } from './mutate'
import type { Round } from './Round'

/**
 * The server carries the request out ("done") or not ("refused"), and a "disguised" refusal no longer looks like one.
 * "whole" corrupts nothing, and so checks the row itself: its success must show.
 */
const fates = [
  'whole',
  'done',
  'done',
  'done',
  'done',
  'refused',
  'disguised',
  'disguised',
  'disguised',
  'disguised',
] as const

/** "resent": the server gets the request twice, and may refuse the second copy. The success must show all the same. */
type Fate = (typeof fates)[number] | 'resent'

const refusals: object[] = [
  { Error: { code: 'LIMIT_EXCEEDED', value: 'Over the limit', placeholders: [{ name: 'limit', value: '5' }] } },
  { errType: 'error.funds.limit', details: 'Over the limit' },
]

/** Alerts follow a closing modal with a delay, and a wheel turns before it shows its reward. */
const longestDelay = 12_000

/** Plays every other action, so that two seeds in a row play all. Each gets a new device and a new world. */
async function playHalf(round: Round, fateOf: (name: string) => Fate): Promise<void> {
  for (const [name, action] of Object.entries(actions).filter((_, at) => at % 2 === round.seed % 2))
    await submit(round, name, action, fateOf(name)).catch(async (error: unknown) => {
      round.fail(`${name}: ${String(error)}`)
      await round.savePicture()
    })
}

export const submitHalf = (round: Round) => playHalf(round, (name) => pick(fates, round.seed, name))

export const resendHalf = (round: Round) => playHalf(round, () => 'resent')

/** All is well up to the request. From its reply on, everything is corrupted. */
async function submit(round: Round, name: string, action: Action, fate: Fate): Promise<void> {
  const { corrupter, seed } = round
  const { world } = round.journey.sandbox
  const { username, success, state } = action
  world.reset({ profile: action.profile })
  world.prices.running = false
  const stateNow = () => state?.(world.accounts.find(username ?? 'alex')!, world)
  let before: unknown
  let isSent = false
  let hasSucceeded = false
  const isCorrupted = fate !== 'whole' && fate !== 'resent'

  function noteSent(): void {
    isSent = true
    before = stateNow()
    corrupter.isOn = isCorrupted
    corrupter.intercept = undefined
  }

  async function answer(request: string, send: () => Promise<Reply>): Promise<Reply> {
    if (fate === 'resent') world.forced.add({ times: 1, resent: true })
    if (!isCorrupted) return send()
    if (fate === 'done') {
      const { status, text } = await send()
      return { status, text: corrupter.corrupt(request, parseJson(text) ?? text, 0.6) }
    }
    const refusal = pick(refusals.concat(action.refusal ?? []), seed, name, 'refusal')
    const text =
      fate === 'refused'
        ? corrupter.corrupt(request, refusal)
        : JSON.stringify(disguise(refusal, `${seed} ${name}`) ?? null)
    if (fate === 'disguised') round.note(`${request}  ${text}`)
    const isEmpty = Object.values(membersOf(parseJson(text))).every((member) => member === null)
    return { status: 200, text: isEmpty && action.confirmedBy === 'nothing' ? 'null' : text }
  }

  corrupter.isOn = false
  corrupter.intercept = {
    frame: (text) => action.request.test(String(membersOf(parseJson(text)).op)) && noteSent(),
    request(request, send) {
      if (!action.request.test(nameOf(request))) return undefined
      noteSent()
      return answer(nameOf(request), send)
    },
  }
  round.onSight = ({ text }) => {
    if (!isSent || !success?.test(text)) return
    hasSucceeded = true
    if (stateNow() === before && action.confirmedBy !== 'anything')
      round.fail(`${name} shows "${success.exec(text)}", but the server has done nothing`)
  }

  await round.visit(`${name} (${fate})`, async () => {
    // A page that is quick to draw.
    await round.start('ALL_SPORTS')
    if (username) await round.logIn(username)
    await action.play(new Customer(round), world)
    if (!(await round.until(() => isSent))) throw new Error('Its request was not sent')
    await round.until(() => false, longestDelay)
  })
  if (!isCorrupted && success && stateNow() !== before && !hasSucceeded) throw new Error(`Does not show ${success}`)
}
