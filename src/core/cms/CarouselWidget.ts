import { makeObservable, observableRef, runInAction } from 'mobx'
import { CmsWidgetModel } from './CmsWidgetModel'
import { PromotionWidget } from './PromotionWidget'

export class CarouselWidget extends CmsWidgetModel<'carousel'> {
  /** Loaded, and shown at this time. */
  activePromotions: PromotionWidget[] = []
  private changes = 0
  private promotions = (this.props.promotions ?? []).map((id) => new PromotionWidget({ id }, 'promotion', this.route))

  constructor(...given: ConstructorParameters<typeof CmsWidgetModel<'carousel'>>) {
    super(...given)
    makeObservable(this, { activePromotions: observableRef })
  }

  /** Looks at the clock. A new number when other promotions are shown than before, else nothing. */
  refreshActivePromotions = (): number | undefined => {
    const active = this.promotions.filter((promotion) => promotion.isActive(Date.now()))
    const before = this.activePromotions
    if (active.length === before.length && active.every((promotion, i) => promotion === before[i])) return undefined
    runInAction(() => (this.activePromotions = active))
    return ++this.changes
  }

  protected override async load(): Promise<void> {
    await Promise.all(this.promotions.map((promotion) => promotion.load()))
    this.refreshActivePromotions()
  }
}
