import { _isComputingDerivation as isWatched, compareStructural, createAtom, type IAtom } from 'mobx'

/** How a record is applied. */
export interface From {
  /** A reply or snapshot, not a patch. */
  whole: boolean
  /** Whether live members may be applied. */
  live: boolean
  stream: boolean
}

/**
 * An event, market or selection: plain fields behind one observable atom. The atom is created on first observation, so
 * that the many unobserved nodes stay small.
 */
export abstract class LiveNode {
  private atom: IAtom | undefined = undefined

  constructor(readonly id: string) {}

  /** A base class whose instances have these members, with these defaults. Reading one observes the node. */
  static with<Live extends object>(defaults: Live) {
    abstract class Node extends LiveNode {
      protected readonly live: { -readonly [Key in keyof Live]: Live[Key] } = { ...defaults }
    }
    for (const key of Object.keys(defaults) as (keyof Live)[])
      Object.defineProperty(Node.prototype, key, {
        get(this: LiveNode & { live: Live }) {
          this.look()
          return this.live[key]
        },
        set(this: LiveNode & { live: Live }, value) {
          this.live[key] = value
          this.changed()
        },
      })
    return Node as unknown as abstract new (id: string) => Node & Live
  }

  /** Every getter of a live field calls this first. */
  protected look(): void {
    if (!isWatched()) return
    this.atom ??= createAtom('live node')
    this.atom.reportObserved()
  }

  /** Call once per record or price, and only if it changed something: most refreshes repeat what is on screen. */
  protected changed(): void {
    this.atom?.reportChanged()
  }
}

type FromWire<T> = { [Key in keyof T]?: T[Key] | null }

/** True if the value is new. */
function assign<T, Key extends keyof T>(target: T, key: Key, value: T[Key]): boolean {
  if (target[key] === value || compareStructural(target[key], value)) return false
  target[key] = value
  return true
}

/**
 * Copies live members from a record. An absent member resets to its default in a full record (reply or snapshot) and is
 * kept in a patch; `null` clears the value in both. True if any member changed.
 */
export function applyLive<T extends object>(live: T, defaults: T, record: FromWire<T>, whole: boolean): boolean {
  let hasChanged = false
  for (const key in defaults) {
    const value = record[key]
    if ((value !== undefined || whole) && assign(live, key, value ?? defaults[key])) hasChanged = true
  }
  return hasChanged
}

/** Copies the members that the server sends only once. An absent one keeps its value. True if any member changed. */
export function applyFixed<T extends object, Key extends keyof T>(
  node: T,
  keys: readonly Key[],
  record: FromWire<Pick<T, Key>>,
): boolean {
  let hasChanged = false
  for (const key of keys) {
    const value = record[key]
    if (value != null && assign(node, key, value)) hasChanged = true
  }
  return hasChanged
}
