import { makeAutoObservable, observable } from 'mobx'

/** Expanded state by panel key. The list unmounts off-screen panels, so the state must live outside them. */
export class PanelStates {
  private changed = observable.map<string, boolean>()

  constructor() {
    makeAutoObservable<this, 'changed'>(this, { changed: false }, { autoBind: true })
  }

  isOpen(panel: string, atFirst: boolean): boolean {
    return this.changed.get(panel) ?? atFirst
  }

  openUnlessClosed(panel: string): void {
    if (!this.changed.has(panel)) this.changed.set(panel, true)
  }

  set(panel: string, isOpen: boolean): void {
    this.changed.set(panel, isOpen)
  }
}
