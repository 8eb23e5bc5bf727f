import { _isComputingDerivation as isWatched, createAtom, type IAtom } from 'mobx'

/**
 * An event, market or selection: plain fields behind one observable atom. The atom is created on first observation, so
 * that the many unobserved nodes stay small.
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

  /** Call once per applied record or price. */
  protected changed(): void {
    this.atom?.reportChanged()
  }
}

type FromWire<T> = { [Key in keyof T]?: T[Key] | null }

/**
 * Copies live members from a record. An absent member resets to its default in a full record (reply or snapshot) and is
 * kept in a patch; `null` clears the value in both.
 */
export function applyLive<T extends object>(live: T, defaults: T, record: FromWire<T>, whole: boolean): void {
  for (const key in defaults) {
    const value = record[key]
    if (value !== undefined) live[key] = value ?? defaults[key]
    else if (whole) live[key] = defaults[key]
  }
}

/** Copies the members that the server sends only once. An absent one keeps its value. */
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
