/*
 * Sparse or oddly shaped replies to the registration requests, each with what the client should
 * read from it. An entry pairs a request, wrapped in a function so that nothing is sent while the
 * module loads, with the bodies to try on it. Lists that several requests share stand first, and
 * the exported table sets them beside the cases of a single request. The arguments are mostly
 * empty, because the cases turn on the reply.
 */
import { registrationApi, registrationClassicApi } from '@/net/requests/registration'
import { confirmed, type LeastReplies } from './LeastReplies'

/**
 * An error field without a name gets an empty one. Refused fields without a status read as ERROR,
 * so they can't pass for a success. With status 400 the fields still come back as a reading, not
 * as a refusal.
 */
const outcomes: LeastReplies['replies'] = [
  { form: 'a status alone', reply: { status: 'SUCCESS' }, reads: { status: 'SUCCESS' } },
  {
    form: 'an error without a name',
    reply: { status: 'ERROR', errorFields: [{ errorMessage: 'No' }] },
    reads: { status: 'ERROR', errorFields: [{ name: '', errorMessage: 'No' }] },
  },
  {
    form: 'a refused field without a status',
    reply: { errorFields: [{ name: 'email', errorType: 'taken' }] },
    reads: { status: 'ERROR', errorFields: [{ name: 'email', errorType: 'taken' }] },
  },
  {
    form: 'a refused field with an error status',
    reply: { status: 'ERROR', errorFields: [{ name: 'email', errorType: 'taken' }] },
    status: 400,
    reads: { errorFields: [{ name: 'email', errorType: 'taken' }] },
  },
]
/**
 * The body has neither a status nor errorFields to mark it as refused, so the reading has to add
 * ERROR while keeping the text.
 */
const bareReason = {
  form: 'a refusal that is its reason alone',
  reply: { value: 'Used before' },
  reads: { status: 'ERROR', value: 'Used before' },
}
/**
 * The text 'true' has to become a boolean, and a record without the flag is still accepted as an
 * answer.
 */
const validations: LeastReplies['replies'] = [
  { form: 'valid', reply: { valid: true }, reads: { valid: true } },
  { form: 'a flag as a text', reply: { valid: 'true' }, reads: { valid: true } },
  { form: 'nothing', reply: {}, reads: {} },
]

/**
 * The first three requests share outcomes, so a case changed there changes for all three.
 */
export const registrationReplies: readonly LeastReplies[] = [
  { request: 'register', ask: () => registrationClassicApi.register('{}'), replies: outcomes },
  { request: 'quickRegister', ask: () => registrationApi.quickRegister('{}'), replies: outcomes },
  { request: 'updateRegister', ask: () => registrationApi.updateRegister('{}'), replies: outcomes },
  {
    request: 'validateRegistrationFields',
    // An empty errorFields list without a flag means nothing was refused, so it reads as valid.
    // With valid: false the case is about the suggestions, which must survive the reading.
    ask: () => registrationClassicApi.validateRegistrationFields('{}'),
    replies: [
      {
        form: 'valid',
        reply: { RegistrationValidationResult: { valid: true } },
        reads: { RegistrationValidationResult: { valid: true } },
      },
      {
        form: 'no flag, and no errors',
        reply: { RegistrationValidationResult: { errorFields: [] } },
        reads: { RegistrationValidationResult: { valid: true } },
      },
      {
        form: 'no valid state',
        reply: { RegistrationValidationResult: { valid: false, suggestions: [{ suggestedValue: 'AR' }] } },
        reads: { RegistrationValidationResult: { suggestions: [{ suggestedValue: 'AR' }] } },
      },
    ],
  },
  {
    request: 'activateAccountByExternalValidations',
    // Of the two extra fields only the one with a value is kept: redirectUrl has none and is
    // dropped, autodocTokenId stays with 'T1'.
    ask: () => registrationApi.activateAccountByExternalValidations({}),
    replies: [
      ...validations,
      {
        form: 'a field without a value beside the page of the check',
        reply: { extraFields: [{ name: 'autodocTokenId', value: 'T1' }, { name: 'redirectUrl' }] },
        reads: { extraFields: [{ name: 'autodocTokenId', value: 'T1' }] },
      },
    ],
  },
  { request: 'kycVerification', ask: () => registrationApi.kycVerification({}), replies: validations },
  {
    request: 'getRegistration',
    // Bare details are put inside RegistrationRequest, so username is found in the same place
    // either way. The number 5550100 becomes a text, while the date stays as sent. A failure sent
    // with HTTP 200 must not be mistaken for bare details.
    ask: () => registrationClassicApi.getRegistration(null),
    replies: [
      { form: 'no details', reply: { RegistrationRequest: {} }, reads: { RegistrationRequest: {} } },
      {
        form: 'a day of registration as a text',
        reply: { RegistrationRequest: { registrationDate: '2026-12-26', contactDetails: { phone1: 5550100 } } },
        reads: { RegistrationRequest: { registrationDate: '2026-12-26', contactDetails: { phone1: '5550100' } } },
      },
      { form: 'bare', reply: { username: 'alex' }, reads: { RegistrationRequest: { username: 'alex' } } },
      {
        form: 'a failure, which would empty the form of details',
        reply: { status: 'error', message: 'Try later' },
        reads: { httpStatus: 200 },
      },
    ],
  },
  {
    request: 'updateRegistration',
    // Both shapes end as the same flat record, with Response taken off. The missing list of fields
    // reads as an empty one, so it can be gone through without a check.
    ask: () => registrationClassicApi.updateRegistration('{}'),
    replies: [
      {
        form: 'a status alone',
        reply: { Response: { status: 'SUCCESS' } },
        reads: { status: 'SUCCESS', missingRequiredFields: [] },
      },
      { form: 'bare', reply: { status: 'SUCCESS' }, reads: { status: 'SUCCESS', missingRequiredFields: [] } },
    ],
  },
  {
    request: 'changePasswordByUsername',
    // Unlike the classic request below, this one takes the whole of the shared confirmations.
    ask: () => registrationApi.changePasswordByUsername('alex', 'a', 'b', ''),
    replies: [...confirmed, bareReason],
  },
  {
    request: 'changePasswordByUsername of the classic API',
    // The slice rests on the order of the shared list: a case put in front of the first two there
    // changes what is tried here. An empty record must not pass for a changed password.
    ask: () => registrationClassicApi.changePasswordByUsername('a', 'b', ''),
    replies: [
      ...confirmed.slice(0, 2),
      bareReason,
      { form: 'an empty record, which confirms nothing', reply: {}, reads: { httpStatus: 200 } },
    ],
  },
  {
    request: 'resendEmailConfirmationCodeAuthenticated',
    ask: () => registrationClassicApi.resendEmailConfirmationCodeAuthenticated(),
    replies: [{ form: 'an empty body', reply: '', reads: '' }],
  },
  {
    request: 'uploadDocuments',
    // A text can't be judged by its type alone: 'Document uploaded' is an answer and comes through
    // as it is, but a page of HTML must not be taken for one, even with status 200.
    ask: () => registrationApi.uploadDocuments(new FormData()),
    replies: [
      { form: 'an empty body', reply: '', reads: '' },
      { form: 'a text', reply: 'Document uploaded', reads: 'Document uploaded' },
      { form: 'a page of a gateway', reply: '<html>Log in</html>', reads: { httpStatus: 200 } },
    ],
  },
  {
    request: 'getWelcomeOfferData',
    // A bad entry costs only itself: the empty second offer is dropped and the one with code 'A'
    // stays.
    ask: () => registrationApi.getWelcomeOfferData(),
    replies: [{ form: 'a bad offer', reply: [{ id: '1', bonusCode: 'A' }, {}], reads: [{ bonusCode: 'A' }] }],
  },
  {
    request: 'getBonusDetails',
    ask: () => registrationApi.getBonusDetails('A'),
    replies: [{ form: 'nothing', reply: {}, reads: {} }],
  },
  {
    request: 'listCountries',
    // The null and the empty record are dropped, so gaps in the list don't cost the country that
    // can be read.
    ask: () => registrationClassicApi.listCountries(false),
    replies: [
      {
        form: 'a bad country',
        reply: { Result: { countries: [{ name: 'US', code2: 'US' }, null, {}] } },
        reads: { Result: { countries: [{ name: 'US' }] } },
      },
    ],
  },
  {
    request: 'registrationSettings',
    // With an empty record filled in, looking up a setting gives undefined instead of throwing.
    ask: () => registrationClassicApi.registrationSettings('US', '', ''),
    replies: [
      {
        form: 'no settings',
        reply: { RegistrationSettings: {} },
        reads: { RegistrationSettings: { settings: {} } },
      },
    ],
  },
  {
    request: 'decodeAddress',
    // A reply without Items counts as a search that found nothing. The house number 5 becomes '5',
    // so the line can be handled as a text.
    ask: () => registrationApi.decodeAddress({}),
    replies: [
      { form: 'none found', reply: {}, reads: { Items: [] } },
      { form: 'a house number as a number', reply: { Items: [{ Line1: 5 }] }, reads: { Items: [{ Line1: '5' }] } },
    ],
  },
  {
    request: 'getGooglePlacesPredictions',
    // A search without hits comes without the list, which is filled in empty so that it doesn't
    // count as a failure.
    ask: () => registrationApi.getGooglePlacesPredictions({}),
    replies: [{ form: 'none found', reply: { status: 'ZERO_RESULTS' }, reads: { predictions: [] } }],
  },
  {
    request: 'getGooglePlacesAddressData',
    // The 'route' part is dropped for lack of a short name, while 'locality' stays with 'Rome'.
    ask: () => registrationApi.getGooglePlacesAddressData({}),
    replies: [
      {
        form: 'a part without a short name',
        reply: { result: { address_components: [{ types: ['route'] }, { types: ['locality'], short_name: 'Rome' }] } },
        reads: { result: { address_components: [{ short_name: 'Rome' }] } },
      },
    ],
  },
]
