import { _isComputingDerivation as isWatched, createAtom, type IAtom } from 'mobx'

/**
 * An event, market or selection: plain fields behind one observable atom. The atom is made when a view first looks,
 * so the many nodes that none shows stay small.
 */
export abstract class LiveNode {
  private atom: IAtom | undefined = undefined

  constructor(readonly id: string) {}

  /** Every getter of a live field calls this first. */
  protected look(): void {
    if (!isWatched()) return
    this.atom ??= createAtom('live node')
    this.atom.reportObserved()
  }

  /** Once for each record or price that was taken in. */
  protected changed(): void {
    this.atom?.reportChanged()
  }
}

type FromWire<T> = { [Key in keyof T]?: T[Key] | null }

/**
 * Takes live members out of a record. In a whole record (a reply or a snapshot) an absent member goes back to its
 * default, in a change it stays; `null` takes the value away in both.
 */
export function applyLive<T extends object>(live: T, defaults: T, record: FromWire<T>, whole: boolean): void {
  for (const key in defaults) {
    const value = record[key]
    if (value !== undefined) live[key] = value ?? defaults[key]
    else if (whole) live[key] = defaults[key]
  }
}

/** Takes the members that the operator sends once. An absent one keeps what is known. */
export function applyFixed<T extends object, Key extends keyof T>(
  node: T,
  keys: readonly Key[],
  record: FromWire<Pick<T, Key>>,
): void {
  for (const key of keys) {
    const value = record[key]
    if (value != null) node[key] = value
  }
}
