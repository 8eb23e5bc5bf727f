import { makeObservable, observable, observableRef, runInAction } from 'mobx'
import type { Promotion } from '@/core/wire/wireCms'
import { CmsWidgetModel } from './CmsWidgetModel'
import { resolveImageUrl } from './imageUrl'
import { loadPromotion } from './loadPromotion'

export class PromotionWidget extends CmsWidgetModel<'promotion'> {
  loaded = false
  /** Has no data until loaded. */
  promotion: Promotion = { id: String(this.props.id ?? ''), data: {} }

  constructor(...given: ConstructorParameters<typeof CmsWidgetModel<'promotion'>>) {
    super(...given)
    makeObservable(this, { loaded: observable, promotion: observableRef })
  }

  /** Loaded and currently active. */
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
