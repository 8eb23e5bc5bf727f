import { makeAutoObservable, observableRef, reaction, runInAction } from 'mobx'
import { Image } from 'react-native'
import { Globals } from '@/base/Globals'
import { webToAppRoute } from '@/base/webToAppRoute'
import type { PromotionData, PromotionWidget } from '@/core'
import { device } from '@/platform/device'
import { accountStore } from '@/session/account/accountStore'
import { promotionBetslipLoader } from './promotionBetslipLoader'

export interface PromotionProps {
  widget: PromotionWidget
  /** The picture says it all. */
  noTexts?: boolean
  /** The next one peeps in beside it. */
  inCarousel?: boolean
}

/** Stores of phones may forbid that an app leads into a casino. */
export const leadsToHiddenCasino = (...links: (string | undefined)[]): boolean =>
  device.isIos &&
  Boolean(Globals.Features('excludeIosCasino')) &&
  links.some((link) => link?.toLowerCase().includes('casino'))

/** Widths of pictures to their heights, by address: a picture that comes back to the screen has its place at once. */
const ratios = new Map<string, number>()
const usualRatio = 2.5

export class PromotionWidgetPM {
  /** Of the picture; 0 while it is not known. */
  ratio = 0
  private stopFollowing: (() => void) | undefined = undefined

  constructor(public props: PromotionProps) {
    makeAutoObservable<this, 'stopFollowing'>(
      this,
      { props: observableRef, buttonsEnabled: false, stopFollowing: false },
      { autoBind: true },
    )
    this.ratio = ratios.get(this.imageUrl) ?? 0
  }

  fetch(): void {
    this.stopFollowing ??= reaction(() => this.imageUrl, this.measure, { fireImmediately: true })
  }

  update(props: PromotionProps): void {
    this.props = props
  }

  get data(): PromotionData {
    const { loaded, promotion } = this.props.widget
    return loaded ? promotion.data : {}
  }

  get imageUrl(): string {
    return this.data.imageUrl ?? ''
  }

  get isVertical(): boolean {
    return this.data.layoutType === 'vertical'
  }

  get buttonLink(): string {
    return this.ownLink(this.data.buttonLink)
  }

  get button2Link(): string {
    return this.ownLink(this.data.button2Link)
  }

  get buttonsEnabled(): boolean {
    const isWanted = Globals.Features('promotionButtonsEnable') && this.props.widget.route.includes('promotions')
    return Boolean(isWanted && (this.buttonLink || this.button2Link))
  }

  get isHidden(): boolean {
    const { linkUrl } = this.data
    return !this.props.widget.loaded || leadsToHiddenCasino(this.buttonLink, this.button2Link, linkUrl)
  }

  onClick(link: string): void {
    const { type, selections = [] } = this.data
    if (type === 'selections') promotionBetslipLoader.addSelectionToBetslip(selections)
    else if (link) webToAppRoute(link)
  }

  dispose(): void {
    this.stopFollowing?.()
    this.stopFollowing = undefined
  }

  /** Nobody registers twice. */
  private ownLink(link = ''): string {
    return accountStore.account && link.includes('/register') ? '/home' : link
  }

  private measure(url: string): void {
    this.ratio = ratios.get(url) ?? 0
    if (!url || this.ratio) return
    const keep = (ratio: number) =>
      runInAction(() => {
        ratios.set(url, ratio)
        if (url === this.imageUrl) this.ratio = ratio
      })
    // A picture that can not be read has the place of a usual one, where the logo then stands.
    Image.getSize(
      url,
      (width, height) => keep(width && height ? width / height : usualRatio),
      () => keep(usualRatio),
    )
  }
}
