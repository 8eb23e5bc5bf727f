/*
 * Declares the login, account and preference requests as two bare tables, one for each protocol. A
 * service row only builds a request, and sending it is left to the client made from the table.
 * Open requests carry no session token, while the others send the current one unless they bring
 * their own headers. Feature switches are read at each call.
 */
import { Globals } from '@/base/Globals'
import { path } from '@/core/url'
import { auto, classicGet, classicPost } from '@/net/classicClient'
import type { DisplayPreferences } from '@/net/replies/session'
import { get, jsonType, openGet, openPost, post, put, type Body, type Id } from '@/net/serviceClient'

export const sessionRequests = {
  // These headers replace the usual ones, so the token sent is the argument, even if the session
  // holds another by then.
  logout: (sessionToken: string) => get('api', '/logout', { headers: { ...jsonType, sessionToken } }),
  checkSecurity: (username: string) => openGet('public', path`/accounts/checkSecurity?username=${username}`),
  forgotPassword: (username: string, security?: string, ssn4?: string) => {
    // An empty `ssn4` counts as absent and selects the plain address. `security` travels as the
    // raw body, not as JSON, and without it there is no body.
    const url = ssn4
      ? path`/accounts/forgotPassword/ssn4?username=${username}&ssn4=${ssn4}`
      : path`/accounts/forgotPassword?username=${username}`
    return openPost('public', url, { text: security })
  },
  // These four carry the password in the URL, because the service reads it there.
  checkTwoFaStatus: (username: string, password: string) =>
    openGet('baseApi', path`/public/2fa/isRegisteredAuthy?username=${username}&password=${password}`),
  enableAccountTwoFa: (username: string, password: string, enabled = true) =>
    openPost(
      'baseApi',
      path`/public/2fa/enable2FA?username=${username}&password=${password}&twoStepsVerificationEnabled=${enabled}`,
    ),
  requestTwoFactorSms: (username: string, password: string, forceSms = true) =>
    openPost(
      'baseApi',
      path`/public/2fa/request2FASmsToken?username=${username}&password=${password}&forceSms=${forceSms}`,
    ),
  requestTwoFactorCall: (username: string, password: string) =>
    openPost('baseApi', path`/public/2fa/request2FACallToken?username=${username}&password=${password}`),
  getGeocomplyLicence: () => openGet('public', '/geocomply/license'),
  getGeocomplyCheck: (geocomplyResponse = '') =>
    post('accounts', '/geocomply/check', {
      json: { geocomplyResponse },
    }),
  registerDevice: (device: Body) => post('accounts', '/device/register', { json: device }),
  // The switch is read on each call, so a change of the feature tree moves the next request to the
  // other endpoint.
  getRegistrationStatus: () =>
    Globals.Features('api.v3') ? get('accounts', '/registration-status') : get('baseApi', '/getRegistrationStatus'),
  getAccountPreferences: () => get('baseApi', '/accounts/preferences?locale=en'),
  // Null is allowed for each preference because it survives serialisation, whereas an undefined
  // member would vanish from the JSON.
  setAccountPreferences: (preferences: {
    displayPreferences: { [Name in keyof DisplayPreferences]: DisplayPreferences[Name] | null }
  }) => post('baseApi', '/accounts/preferences', { json: preferences }),
  getTermsAndConditions: (termsType = 'REGISTRATION') =>
    get('baseApi', path`/accounts/terms-and-conditions?termsType=${termsType}`),
  acceptLifetimeDepositLimit: (segmentCode: string) =>
    put('baseApi', path`/accounts/acceptLifetimeDepositLimit?segmentCode=${segmentCode}`),
  // The address is only a query, appended directly to the `sportRadar` endpoint.
  getSportRadar: (accountId: Id) => get('sportRadar', path`?accountId=${accountId}`),
  // An omitted `startIndex` becomes 0, but an explicit null stays null, because a default replaces
  // only undefined.
  chatLoad: (fromEpoch?: number | null, startIndex: number | null = 0, maxResults?: number | null) =>
    get('baseApi', '/chat-load', {
      query: { fromEpoch, startIndex, maxResults },
    }),
}

export const sessionClassicRequests = {
  login: classicPost(
    'username',
    'password',
    'security',
    'twoFaToken',
    'deviceId',
    'geolocationDetails',
    auto.device,
    auto.app,
    {
      siteId: '1',
    },
  ),
  logout: classicPost('sessionToken'),
  singleSignOnLogin: classicPost({ returnUserGroupSettings: 'false' }, { sessionToken: '' }, auto.app),
  keepAlive: classicGet({ geocomplyCheck: '' }, 'sessionToken', auto.geo),
  getBalance: classicPost(auto.session),
  updateActiveWallet: classicPost('walletType', 'fundsType', auto.session),
  getRegistrationStatus: classicPost(auto.session),
  getTermsAndConditions: classicGet(auto.session),
  acceptTermsAndConditions: { ...classicGet({ termsType: '' }, auto.session), headers: { Accept: 'text/x-json' } },
}
