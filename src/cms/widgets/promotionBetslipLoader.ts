import { selectionController } from '@/betslip/selectionController'
import { core } from '@/core'
import { devWarn } from '@/platform/devWarn'

const lookUps = 30
const pause = 1000

/** Puts the selections of a promotion on the slip, as soon as the operator has sent them. */
class PromotionBetslipLoader {
  addSelectionToBetslip(ids: readonly string[]): void {
    for (const id of ids) core.subscriptions.events.subscribe({ id })
    this.lookUp(ids, lookUps)
  }

  /** Each call has a list of its own: two promotions pressed one after the other don't wait for each other. */
  private lookUp(ids: readonly string[], left: number): void {
    const missing = ids.filter((id) => {
      const selection = core.sports.nodeCache.getSelection(id)
      // A press on one that is on the slip already would take it off.
      if (selection && !selection.selected) selectionController.pressPrice(selection)
      return !selection
    })
    if (missing.length && left > 1) setTimeout(() => this.lookUp(missing, left - 1), pause)
    else if (missing.length) devWarn('Selections of a promotion are not on offer', missing)
  }
}

export const promotionBetslipLoader = new PromotionBetslipLoader()
