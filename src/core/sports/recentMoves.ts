import { runInAction } from 'mobx'
import { ticker } from '@/core/ticker'
import type { SelectionNode } from './SelectionNode'

const shownFor = 5

/** Selections whose last move still shows. One queue on the ticker avoids a timer per move. */
const moved = new Set<SelectionNode>()

export function noteMove(selection: SelectionNode): void {
  moved.add(selection)
}

/** Called on every tick: expires the moves that have been shown long enough. */
export function endOldMoves(): void {
  runInAction(() => {
    for (const selection of moved) {
      if (ticker._elapsedTime - selection.movedAt <= shownFor) continue
      moved.delete(selection)
      selection.endMove()
    }
  })
}
