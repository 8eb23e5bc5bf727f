import { selectionController } from '@/betslip/selectionController'
import { core } from '@/core'
import { devWarn } from '@/platform/devWarn'

const lookUps = 30
const pause = 1000

/** Adds a promotion's selections to the slip as soon as the server has sent them. */
class PromotionBetslipLoader {
  addSelectionToBetslip(ids: readonly string[]): void {
    for (const id of ids) core.subscriptions.events.subscribe({ id })
    this.lookUp(ids, lookUps)
  }

  /** Each call has its own list, so that two promotions pressed in a row don't wait for each other. */
  private lookUp(ids: readonly string[], left: number): void {
    const missing = ids.filter((id) => {
      const selection = core.sports.nodeCache.getSelection(id)
      // Toggling a selection that is already on the slip would remove it.
      if (selection && !selection.selected) selectionController.pressPrice(selection)
      return !selection
    })
    if (missing.length && left > 1) setTimeout(() => this.lookUp(missing, left - 1), pause)
    else if (missing.length) devWarn('Selections of a promotion are not on offer', missing)
  }
}

export const promotionBetslipLoader = new PromotionBetslipLoader()
