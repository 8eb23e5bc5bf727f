import { makeAutoObservable, observableRef, observableShallow } from 'mobx'

export interface StackedModal {
  /** Presented by the system. The others are plain views over the app. */
  isNative: boolean
  /** The modal in whose content this one is rendered. */
  parent: StackedModal | undefined
}

/** UIKit's slide takes about half a second. It reports no end for a modal that was unmounted, or that it refused. */
const transitionTimeout = 700

/**
 * The open modals on iOS. A view controller presents one other at a time and none during a transition; a request that
 * comes too early is lost. So native modals are presented and dismissed one by one, and one that a later modal is not
 * nested in steps aside until that modal has closed.
 */
class ModalStack {
  /** In the order of opening. */
  private opened: StackedModal[] = []
  /** Each is presented by the one before it. */
  private presented: StackedModal[] = []
  private moving: StackedModal | undefined = undefined
  private timer: ReturnType<typeof setTimeout> | undefined

  constructor() {
    makeAutoObservable<this, 'opened' | 'presented' | 'moving' | 'timer'>(this, {
      opened: observableShallow,
      presented: observableShallow,
      moving: observableRef,
      timer: false,
    })
  }

  get top(): StackedModal | undefined {
    return this.opened.findLast((modal) => chainOf(modal).every((each) => this.opened.includes(each)))
  }

  get topView(): StackedModal | undefined {
    return this.opened.findLast(({ isNative }) => !isNative)
  }

  isPresented(modal: StackedModal): boolean {
    return this.presented.includes(modal)
  }

  open(modal: StackedModal): void {
    // A modal that reopens while it slides out may still have open ones nested in it. They stay above it.
    const nested = this.opened.filter((each) => chainOf(each).includes(modal))
    this.opened = [...this.opened.filter((each) => !nested.includes(each)), modal, ...nested]
    this.advance()
  }

  close(modal: StackedModal): void {
    this.opened = this.opened.filter((each) => each !== modal)
    this.advance()
  }

  transitionEnded(modal: StackedModal): void {
    if (this.moving !== modal) return
    clearTimeout(this.timer)
    this.moving = undefined
    this.advance()
  }

  private advance(): void {
    if (this.moving) return
    const wanted = chainOf(this.top).filter(({ isNative }) => isNative)
    const isInTheWay = this.presented.some((modal, depth) => modal !== wanted[depth])
    const modal = isInTheWay ? this.presented.pop() : wanted[this.presented.length]
    if (!modal) return
    if (!isInTheWay) this.presented.push(modal)
    this.moving = modal
    this.timer = setTimeout(() => this.transitionEnded(modal), transitionTimeout)
  }
}

/** A modal with those that it is nested in, the outermost first. */
const chainOf = (modal: StackedModal | undefined): StackedModal[] => (modal ? [...chainOf(modal.parent), modal] : [])

export const modalStack = new ModalStack()
