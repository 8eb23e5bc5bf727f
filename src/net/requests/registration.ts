import { Constants } from '@/base/Constants'
import { Globals } from '@/base/Globals'
import { domainStore } from '@/config/domainStore'
import { path, serialize } from '@/core/url'
import { auto, classicClient, classicGet, classicPost } from '@/net/classicClient'
import { registrationClassicReplies, registrationReplies } from '@/net/replies/registration'
import { get, openGet, openPost, post, serviceClient, sessionHeader, type Body, type Query } from '@/net/serviceClient'
import { hostOf } from '@/platform/url'

const os = Constants.device.isIos ? 'IOS' : 'ANDROID'

/** A URL out of a reply gets the session only on our own hosts. */
function isOwnHost(url: string): boolean {
  const host = hostOf(url)
  return host !== undefined && Object.values(domainStore.endpoints).some((endpoint) => hostOf(endpoint) === host)
}

export const getAddressAutocompleteKey = (): string =>
  Globals.Features(`registration.addressAutocomplete.apiKey.${domainStore.isProd ? 'prod' : 'dev'}`) ?? ''

const addressHeaders = () => ({
  'Content-type': 'application/x-www-form-urlencoded',
  Accept: 'application/json',
  Referer: domainStore.baseUrl,
})

export const registrationApi = serviceClient(registrationReplies, {
  changePasswordByUsername: (username: string, oldPassword: string, newPassword: string, security: string) =>
    post('baseApi', '/change-password-by-username', {
      json: { username, oldPassword, newPassword, security },
    }),
  quickRegister: (text: string) => post('public', '/quickRegister', { text }),
  updateRegister: (text: string) => post('public', '/updateRegister', { text }),
  getWelcomeOfferData: () => get('public', '/bonus/registration-bonuses'),
  getBonusDetails: (bonusCode: string) => get('public', path`/bonus/${bonusCode}/find`),
  activateAccountByExternalValidations: (validations: Body) =>
    post('accounts', path`/activateExternally?locale=${Globals.segment}&deviceContext=${`site=MOBILE;os-type=${os}`}`, {
      json: validations,
    }),
  kycVerification: (verification: Body = {}) => post('accounts', '/kyc-verification', { json: verification }),
  genericPost: (url: string, body: Body) => (isOwnHost(url) ? post : openPost)('absolute', url, { json: body }),
  uploadDocuments: (form: FormData) => post('document', '/upload', { form, headers: sessionHeader() }),
  autocompleteAddress: (query: Query) =>
    openPost('addressFind', `/Capture/Interactive/Find/v1.1/json3.ws?${serialize(query)}`),
  decodeAddress: (query: Query) =>
    openPost('addressRetrieve', `/Capture/Interactive/Retrieve/v1.00/json3.ws?${serialize(query)}`),
  getGooglePlacesPredictions: (query: Query) =>
    openGet('places', `/maps/api/place/autocomplete/json?${serialize(query)}`),
  getGooglePlacesAddressData: (query: Query) => openGet('places', `/maps/api/place/details/json?${serialize(query)}`),
  fetchAdressGBG: (text: string) =>
    get(
      'addressFind',
      path`/Capture/Interactive/Find/v1.10/json3.ws?&Key=${getAddressAutocompleteKey()}&Countries=CA&Text=${text}`,
      { headers: addressHeaders() },
    ),
  fetchAdressGBGbyContainer: (id: string) =>
    get(
      'addressFind',
      path`/Capture/Interactive/Find/v1.10/json3.ws?&Key=${getAddressAutocompleteKey()}&Container=${id}`,
      { headers: addressHeaders() },
    ),
  retrieveAddressGBG: (id: string) =>
    get(
      'addressFind',
      path`/Capture/Interactive/Retrieve/v1.20/json3.ws?&Key=${getAddressAutocompleteKey()}&Id=${id}`,
      { headers: addressHeaders() },
    ),
})

export const registrationClassicApi = classicClient(registrationClassicReplies, {
  register: classicPost('registrationJson', auto.segment),
  validateRegistrationFields: classicPost('registrationFields', auto.segment),
  getRegistration: classicPost('registrationJson', auto.session),
  updateRegistration: classicPost('registrationJson', auto.session),
  registrationSettings: classicGet('countryCode2', 'postCode', 'city'),
  changePasswordByUsername: classicPost('oldPassword', 'newPassword', 'security', auto.session),
  resendEmailConfirmationCodeAuthenticated: classicPost(auto.session),
  listCountries: classicGet('includeInactive', auto.segment),
  listCurrencies: classicGet(),
})
