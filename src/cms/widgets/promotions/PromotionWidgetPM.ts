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
  /** Image only. */
  noTexts?: boolean
  /** Leaves room for the next slide to peek in. */
  inCarousel?: boolean
}

/** App stores may forbid linking to a casino. */
export const leadsToHiddenCasino = (...links: (string | undefined)[]): boolean =>
  device.isIos &&
  Boolean(Globals.Features('excludeIosCasino')) &&
  links.some((link) => link?.toLowerCase().includes('casino'))

export const isHidden = ({ loaded, promotion: { data } }: PromotionWidget): boolean =>
  !loaded || leadsToHiddenCasino(data.buttonLink, data.button2Link, data.linkUrl)

/** Aspect ratios by image URL, so that a remounted image gets its size at once. */
const ratios = new Map<string, number>()
export const usualRatio = 2.5

export class PromotionWidgetPM {
  /** The image's aspect ratio; 0 until known. */
  ratio = 0

  constructor(public props: PromotionProps) {
    makeAutoObservable(this, { props: observableRef, buttonsEnabled: false }, { autoBind: true })
    this.ratio = ratios.get(this.imageUrl) ?? 0
  }

  mount() {
    return reaction(() => this.imageUrl, this.measure, { fireImmediately: true })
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

  onClick(link: string): void {
    const { type, selections = [] } = this.data
    if (type === 'selections') promotionBetslipLoader.addSelectionToBetslip(selections)
    else if (link) webToAppRoute(link)
  }

  /** Logged-in customers are not sent to the registration. */
  private ownLink(link = ''): string {
    return accountStore.account && link.includes('/register') ? '/home' : link
  }

  private measure(url: string): void {
    // Without an image there is nothing to wait for.
    this.ratio = url ? (ratios.get(url) ?? 0) : usualRatio
    if (this.ratio) return
    const keep = (ratio: number) =>
      runInAction(() => {
        ratios.set(url, ratio)
        if (url === this.imageUrl) this.ratio = ratio
      })
    // An image that fails to load gets the default ratio and shows the logo.
    Image.getSize(
      url,
      (width, height) => keep(width && height ? width / height : usualRatio),
      () => keep(usualRatio),
    )
  }
}
