import { makeAutoObservable } from 'mobx'
import { Globals } from '@/base/Globals'
import { Resource } from '@/base/Resource'
import { is } from '@/core/wire/checks'
import { registrationApi } from '@/net/requests/registration'
import { segmentStore } from '@/net/segmentStore'

/** The customer types a code instead of choosing an offer. */
export const PROMO_CODE = 'promoCode'

const applicationTypes: Record<string, string | undefined> = { casino: 'CASINO', sport: 'SPORTSBOOK' }

async function fetchOffers(codes: string) {
  const bonuses = await registrationApi.getWelcomeOfferData()
  return bonuses
    .filter(({ bonusCode }) => codes.split(', ').includes(bonusCode))
    .map(({ id, bonusCode, applicationType }) => ({ id, value: bonusCode, label: bonusCode, applicationType }))
}

/** The offers that a new customer can choose from: first a type, then a code of that type. */
export class WelcomeOffers {
  selectedOffer = PROMO_CODE
  private readonly offers = new Resource(fetchOffers, { isPublic: true })

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  get welcomeOfferData() {
    return this.offers.value ?? []
  }

  get filteredWelcomeOfferData() {
    return this.welcomeOfferData.filter((offer) => offer.applicationType === applicationTypes[this.selectedOffer])
  }

  /** The offer types that have a code behind them. */
  get welcomeOfferItems() {
    return Globals.Features('registration.welcomeOfferItems').filter(
      ({ type }) => type === PROMO_CODE || this.welcomeOfferData.some((offer) => offer.applicationType === type),
    )
  }

  async getWelcomeOfferData(): Promise<void> {
    const codes = segmentStore.registrationSettings.defaultRegistrationBonusCode
    if (is.code(codes)) await this.offers.load(codes)
  }

  onRegistrationOfferCodeChange(offer: string): void {
    this.selectedOffer = offer
  }
}
