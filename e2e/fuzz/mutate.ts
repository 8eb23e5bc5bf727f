// Mutations are derived by hashing, not drawn in sequence, so the order in which replies arrive makes no difference.
import { createHash } from 'node:crypto'
import { is } from '@/core/wire/checks'
import { acceptanceOf } from './appChecks'

/** In characters. Huge lists of huge entries would only measure the machine. */
const longestReply = 1_000_000

/** A number in [0, 1) that follows from its arguments alone. */
export const draw = (...names: (string | number)[]): number =>
  createHash('sha1').update(names.join('\n')).digest().readUInt32BE() / 2 ** 32

export const pick = <T>(list: readonly T[], ...names: (string | number)[]): T =>
  list[Math.floor(draw(...names) * list.length)]!

/** The `count` names that this key draws first. */
const sample = (names: Iterable<string>, count: number, key: string): string[] =>
  [...new Set(names)]
    .map((name) => ({ name, order: draw(key, name) }))
    .toSorted((one, other) => one.order - other.order)
    .slice(0, count)
    .map(({ name }) => name)

const mutations: Record<string, (value: unknown) => unknown> = {
  dropped: () => undefined,
  null: () => null,
  'a record': (value) => (is.record(value) ? [value] : { unexpected: true }),
  'a scalar': (value) => (typeof value === 'string' ? 7 : 'unexpected'),
  empty: (value) => (Array.isArray(value) ? [] : is.record(value) ? {} : typeof value === 'number' ? 0 : ''),
  huge(value) {
    if (typeof value === 'number') return Number.MAX_SAFE_INTEGER
    if (!Array.isArray(value)) return 'huge '.repeat(1_000)
    return value.length ? Array.from({ length: value.length + 50 }, (_, at) => value[at % value.length]) : value
  },
}

/** Rebuilds a value from the leaves up. All entries of a list share one path: `.bets[].stake`. */
function rebuild(value: unknown, path: string, visit: (value: unknown, path: string) => unknown): unknown {
  if (Array.isArray(value)) {
    const entries = value.map((entry) => rebuild(entry, `${path}[]`, visit))
    return visit(
      entries.filter((entry) => entry !== undefined),
      path,
    )
  }
  if (!is.record(value)) return visit(value, path)
  const members = Object.entries(value).map(([name, member]) => [name, rebuild(member, `${path}.${name}`, visit)])
  return visit(Object.fromEntries(members), path)
}

/**
 * Corrupts a few members. A reply that its check refuses only ever shows the error state, so only a share
 * of the replies is changed blindly. The others keep the changes that get past the check.
 */
export function mutate(whole: unknown, key: string, blindShare = 0.2): { value: unknown; changes: string[] } {
  const paths = new Set<string>()
  rebuild(whole, '', (member, path) => (paths.add(path), member))
  const isBlind = draw(key, 'blind') < blindShare
  const isKept = isBlind ? () => true : acceptanceOf(whole)
  const changes: string[] = []
  let value = whole
  for (const target of sample(paths, isBlind ? 1 : Math.min(16, Math.ceil(paths.size / 4)), key)) {
    const how = pick(Object.keys(mutations), key, target, 'how')
    const changed = rebuild(value, '', (member, path) => (path === target ? mutations[how]!(member) : member))
    if (!isKept(changed) || JSON.stringify(changed)?.length > longestReply) continue
    value = changed
    changes.push(`${target || 'the whole'}: ${how}`)
  }
  return { value, changes }
}

/** Corrupts the member that marks a reply as a refusal, which is its first, or else the whole reply. */
export function disguise(refusal: object, key: string): unknown {
  const target = draw(key, 'whole') < 0.2 ? '' : `.${Object.keys(refusal)[0]}`
  const how = pick(['dropped', 'null', 'empty', 'a scalar'], key, 'how')
  return rebuild(refusal, '', (member, path) => (path === target ? mutations[how]!(member) : member))
}

/** Client settings travel as texts, and the text decides the type. */
const settingValues = ['', 'unexpected', '7', 'true', '[]', '[null]', '[7]', '[{}]', '{"a":[]}', '9'.repeat(30)]

/** Client settings that give some of these feature paths a value of any type. */
export const wrongSettings = (paths: string[], key: string) =>
  sample(paths, 40, key).map((name) => ({ name, value: pick(settingValues, key, name, 'value') }))
