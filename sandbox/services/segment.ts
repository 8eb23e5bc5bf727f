/*
 * Answers the questions a client asks about its configuration: segment, registration form, menu,
 * countries, currencies, price ladder and teasers. The segment is put together for each request,
 * because parts of it depend on the world, the site, the provider and the account of the session.
 * The registration and display settings inside it are built once when the module loads and shared
 * by all replies, so a handler must not change them. Two routes give the same segment, one of them
 * wrapped in Result.
 */
import { service, type Service } from '@sandbox/http/service'
import { registrationCodes } from '@sandbox/world/accounts/bonuses'
import type { Session } from '@sandbox/world/accounts/Session'
import { priceLadder } from '@sandbox/world/priceLadder'
import { teaserMarkets, teaserPrices } from '@sandbox/world/sports/teasers'
import type { World } from '@sandbox/world/World'
import { countries } from 'country-flag-icons'
import { unpackPrice } from '@/core/wire/wire'
import type { MenuLink } from '@/net/replies/segment'

/**
 * Split at single spaces, so a double space would add an empty name and with it a setting called
 * just 'Required'.
 */
const requiredFields =
  'postCode state city street houseNumber email name surname password confirmPassword country acceptTC username ssnLast4Digits mobileNumber'.split(
    ' ',
  )

/**
 * Sent both inside the segment and by the registrationSettings service, so a change here reaches
 * both. The names in requiredFields become flags such as postCodeRequired, whereas dob is set
 * under its bare name.
 */
const registrationSettings = {
  minAge: 21,
  defaultRegistrationBonusCode: registrationCodes.join(', '),
  minSecurityQuestionsCount: 2,
  additionalSecurityOnForgotPassword: true,
  additionalSecurityOnPasswordChange: false,
  useAutoDocValidation: true,
  useIdComplyPhotoValidation: false,
  useId3GlobalValidation: false,
  industry: ['food_hospitality_events', 'business_finance_administration', 'information_technology', 'manufacturing'],
  profession: ['coach', 'cashier', 'project_manager', 'beautician'],
  ...Object.fromEntries(requiredFields.map((field) => [`${field}Required`, true])),
  dob: true,
}

/** Registration fields by step, in order. */
const phases = [
  ['username', 'email', 'password', 'confirmPassword', 'registrationOfferCode', 'offlineCode'],
  ['nationality', 'name', 'surname', 'dob', 'phoneNumber', 'rewardCardNumber'],
  ['country', 'houseNumber', 'street', 'city', 'state', 'postCode'],
  ['ssnLast4Digits', 'occupation'],
  ['security', 'strongAuthentication'],
  ['communicationConsent', 'acceptTC'],
]

/**
 * Turns the position of a field in phases into three settings, both numbers counted from one. The
 * field surname, third in the second step, gives surname: true, surnamePhase: 2 and
 * surnameDisplayOrder: 3. Moving a field therefore renumbers those behind it. Both flatMap calls
 * are needed, as Object.fromEntries takes a flat list of pairs.
 */
const displaySettings = Object.fromEntries(
  phases.flatMap((fields, phase) =>
    fields.flatMap((field, order) => [
      [field, true],
      [`${field}Phase`, phase + 1],
      [`${field}DisplayOrder`, order + 1],
    ]),
  ),
)

const latestApp = { appVersion: '1.0.0.1', isMandatory: false }

/**
 * Works without a session too: the account is then undefined, and the world's settings are asked
 * for a caller who is not logged in.
 */
function segmentOf(world: World, session: Session | undefined, site: string, provider: string) {
  return {
    cmsCode: 'VEL',
    forLayoutSegmentCode: 'us-vel',
    regionCode: 'US',
    channelCode: 'MOBILE',
    channelId: 6,
    brandCode: 'VELMORA',
    s3Region: 'sandbox',
    s3Bucket: 'velmora',
    s3SocialBucket: 'velmora-social',
    locales: [{ code: 'en-us', label: 'English', flagCode: 'US' }],
    settings: {
      segmentCode: 'us-vel',
      productVisibility: world.products,
      customSegmentSettings: { lifetimeDepositLimit: 2500 },
      depositRestrictions: {
        minimumEmailConfirmationStatusForDeposit: 'EMAIL_CONFIRMED',
        minimumRegistrationStatusForDeposit: 'COMPLETED',
      },
      withdrawalRestrictions: {
        minimumEmailConfirmationStatusForWithdrawal: 'EMAIL_CONFIRMED',
        minimumRegistrationStatusForWithdrawal: 'COMPLETED',
      },
      selfExclusionSettings: {
        securityQuestionsDuringSelfExcluding: world.settings.asksQuestionsToExclude(session?.account),
      },
      mobileAppSettings: { androidLatestApp: latestApp, iosLatestApp: latestApp },
      registrationSettings,
      displaySettings,
      clientSettings: world.settings.for(session?.account, site, provider),
    },
  }
}

/**
 * Wraps one address and one title in the lists that the menu format has. The segment must stay the
 * same as the segmentCode in segmentOf.
 */
const link = (category: string, subcategory: string, order: number, title: string, url: string) => ({
  category,
  subcategory,
  route: {
    order,
    type: 'LINK',
    segment: 'us-vel',
    urls: [{ url }],
    titles: [{ locale: 'en-us', text: title }],
  },
})

/**
 * The order starts again at 1 within each pair of category and subcategory. The pages under FOOTER
 * and FOOTER_2 are repeated under FOOTER_GROUPED, so a changed path has to be changed in both
 * places.
 */
const menuLinks: MenuLink[] = [
  link('LEFT_NAV', 'Featured:1', 1, 'Pro Football', '/sports/american_football'),
  link('LEFT_NAV', 'Featured:1', 2, 'Pro Basketball', '/sports/basketball'),
  link('LEFT_NAV', 'Featured:1', 3, 'Promotions', '/promotions'),
  link('FOOTER', 'About:1', 1, 'About Us', '/aboutus'),
  link('FOOTER', 'About:1', 2, 'Contact us', '/contactus'),
  link('FOOTER_2', 'Rules:2', 1, 'House Rules', '/gamerules'),
  link('FOOTER_GROUPED', 'About:1', 1, 'About Us', '/aboutus'),
  link('FOOTER_GROUPED', 'About:1', 2, 'Contact us', '/contactus'),
  link('FOOTER_GROUPED', 'Rules:2', 1, 'House Rules', '/gamerules'),
  link('FOOTER_GROUPED', 'Rules:2', 2, 'Terms of Service', '/termsandconditions'),
]

/**
 * Filled by the first request for countries and kept for the life of the process.
 */
let countryList: { name: string; code2: string }[] | undefined

function listCountries() {
  const names = new Intl.DisplayNames('en', { type: 'region' })
  // The chain runs only while countryList is undefined. The length test drops longer codes, such
  // as those for parts of a country, and EU is left out because it is a union and not a country.
  // Since filter and map make new arrays, the sort does not reorder the imported list.
  countryList ??= countries
    .filter((code) => code.length === 2 && code !== 'EU')
    .map((code) => ({ name: names.of(code) ?? code, code2: code }))
    .sort((a, b) => a.name.localeCompare(b.name))
  return countryList
}

export const segmentServices: readonly Service[] = [
  service({
    name: 'whatsMySegment',
    at: 'POST public/whats-my-segment',
    session: 'optional',
    answer: ({ world, session, site, provider }) => segmentOf(world, session, site, provider),
  }),
  service({
    name: 'whatsMySegment',
    at: 'GET api/whatsMySegment',
    session: 'optional',
    answer: ({ world, session, site, provider }) => ({ Result: segmentOf(world, session, site, provider) }),
  }),
  service({
    name: 'getRootLadder',
    at: 'GET api/getRootLadder',
    session: 'none',
    // Ladder prices are kept in packed form, so each is unpacked to a decimal here, while the
    // fractional form goes out as it is.
    answer: () => ({
      PriceAdjustmentDetailsResponse: {
        rootLadder: priceLadder.map(({ price, fractional }) => ({ decimal: unpackPrice(price), fractional })),
      },
    }),
  }),
  service({
    name: 'getTeaserPrices',
    at: 'GET public/teaser/prices',
    session: 'none',
    answer: () => teaserPrices,
  }),
  service({
    name: 'getTeaserMarkets',
    at: 'GET public/teaser/markets',
    session: 'none',
    answer: () => teaserMarkets.map((marketTypeCode) => ({ marketTypeCode })),
  }),
  service({
    name: 'getMenuLinks',
    at: 'GET api/getMenuLinks',
    session: 'none',
    answer: () => ({ Result: { quickLinks: menuLinks } }),
  }),
  service({
    name: 'listCountries',
    at: 'GET api/listCountries',
    session: 'none',
    answer: () => ({ Result: { countries: listCountries() } }),
  }),
  service({
    name: 'listCurrencies',
    at: 'GET api/listCurrencies',
    session: 'none',
    // Keyed by currency code under HashMap, unlike the neighbouring lists, which sit under Result.
    answer: () => ({ HashMap: { USD: 'US Dollar', CAD: 'Canadian Dollar' } }),
  }),
  service({
    name: 'registrationSettings',
    at: 'GET api/registrationSettings',
    session: 'none',
    answer: () => ({ RegistrationSettings: { settings: registrationSettings } }),
  }),
]
