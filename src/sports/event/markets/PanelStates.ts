import { makeAutoObservable, observable } from 'mobx'

/**
 * What the customer has opened and closed on a page, by the name of each panel. The list takes panels down that are out
 * of sight; they come back as they were left.
 */
export class PanelStates {
  private changed = observable.map<string, boolean>()

  constructor() {
    makeAutoObservable<this, 'changed'>(this, { changed: false }, { autoBind: true })
  }

  isOpen(panel: string, atFirst: boolean): boolean {
    return this.changed.get(panel) ?? atFirst
  }

  set(panel: string, isOpen: boolean): void {
    this.changed.set(panel, isOpen)
  }
}
