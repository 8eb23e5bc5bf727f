import { runInAction } from 'mobx'
import { ticker } from '@/core/ticker'
import type { SelectionNode } from './SelectionNode'

const shownFor = 5

/** Selections whose last move still shows. One queue on the ticker avoids a timer per move. */
const movedAt = new Map<SelectionNode, number>()

export function noteMove(selection: SelectionNode): void {
  movedAt.set(selection, ticker._elapsedTime)
}

/** Called on every tick: expires the moves that have been shown long enough. */
export function endOldMoves(): void {
  runInAction(() => {
    for (const [selection, time] of movedAt) {
      if (ticker._elapsedTime - time <= shownFor) continue
      movedAt.delete(selection)
      selection.endMove()
    }
  })
}
