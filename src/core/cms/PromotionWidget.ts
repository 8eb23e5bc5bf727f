import { makeObservable, observable, observableRef, runInAction } from 'mobx'
import type { Promotion } from '@/core/wire/wireCms'
import { CmsWidgetModel } from './CmsWidgetModel'
import { resolveImageUrl } from './imageUrl'
import { loadPromotion } from './loadPromotion'

export class PromotionWidget extends CmsWidgetModel<'promotion'> {
  loaded = false
  /** Without data until it is loaded. */
  promotion: Promotion = { id: String(this.props.id ?? ''), data: {} }

  constructor(...given: ConstructorParameters<typeof CmsWidgetModel<'promotion'>>) {
    super(...given)
    makeObservable(this, { loaded: observable, promotion: observableRef })
  }

  /** Loaded, and shown at this time. */
  isActive(time: number): boolean {
    const { from = -Infinity, to = Infinity } = this.promotion.data
    return this.loaded && time >= from && time < to
  }

  override async load(): Promise<void> {
    const found = await loadPromotion(this.promotion.id)
    runInAction(() => {
      this.loaded = found !== undefined
      if (found)
        this.promotion = { id: found.id, data: { ...found.data, imageUrl: resolveImageUrl(found.data.imageUrl) } }
    })
  }
}
