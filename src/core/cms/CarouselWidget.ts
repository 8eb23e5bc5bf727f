import { compareShallow, makeObservable, observable, observableRef, runInAction } from 'mobx'
import { serverNow } from '@/core/serverTime'
import { CmsWidgetModel } from './CmsWidgetModel'
import { PromotionWidget } from './PromotionWidget'

export class CarouselWidget extends CmsWidgetModel<'carousel'> {
  /** Loaded and currently active. */
  activePromotions: PromotionWidget[] = []
  /** Counts the changes of `activePromotions`. */
  changes = 0
  private promotions = (this.props.promotions ?? []).map((id) => new PromotionWidget({ id }, 'promotion', this.route))

  constructor(...given: ConstructorParameters<typeof CmsWidgetModel<'carousel'>>) {
    super(...given)
    makeObservable(this, { activePromotions: observableRef, changes: observable })
  }

  /** Re-checks the time. Returns a new number when the active promotions changed, else undefined. */
  refreshActivePromotions = (): number | undefined => {
    const active = this.promotions.filter((promotion) => promotion.isActive(serverNow()))
    if (compareShallow(active, this.activePromotions)) return undefined
    return runInAction(() => {
      this.activePromotions = active
      return ++this.changes
    })
  }

  protected override async load(): Promise<void> {
    await Promise.all(this.promotions.map((promotion) => promotion.load()))
    this.refreshActivePromotions()
  }
}
