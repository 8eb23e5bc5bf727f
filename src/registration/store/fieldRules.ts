/** The server's names of form fields, where they differ. */
export const ValidateFieldMap: Readonly<Record<string, string>> = {
  name: 'firstName',
  postCode: 'postcode',
  phoneNumber: 'phone',
  country: 'countryCode2',
  houseNumber: 'line1',
  street: 'line2',
}

/** Which field takes a parameter of the registration link. */
export const referralParamFields = { bTag: 'btag', aff: 'affiliateParameter', group: 'group' }

/** What an existing customer may not change. */
export const updateLockedFields = ['dob', 'username', 'email', 'name', 'surname']

/** Forgotten as soon as the form is closed: the next person at the device may open it. */
export const secretFields = ['password', 'confirmPassword', 'ssnLast4Digits', 'nationalId', 'security']

/** What an identity check needs, by the names of the flattened record. */
export const verificationDetailFields = ['ssnLast4Digits', 'postcode', 'city', 'dob', 'line2', 'phone1', 'state']

/** Asked only of somebody employed. */
export const employerFields = ['officePhoneNumber', 'employerName', 'employerAddress']

export const limitPeriods = ['monthly', 'weekly', 'daily'] as const
export type LimitPeriod = (typeof limitPeriods)[number]

/** A limit is entered as a period and an amount, and sent under the name of that period. */
export const limitGroups = {
  maxDepositLimitAmount: {
    period: 'maxDepositLimitPeriod',
    names: { daily: 'dailyDepositLimit', weekly: 'weeklyDepositLimit', monthly: 'monthlyDepositLimit' },
  },
  maxLossAmount: {
    period: 'maxLossPeriod',
    names: { daily: 'dailyLossLimit', weekly: 'weeklyLossLimit', monthly: 'monthlyLossLimit' },
  },
} as const

export type LimitGroup = keyof typeof limitGroups
export type LimitName = (typeof limitGroups)[LimitGroup]['names'][LimitPeriod]

export const limits = (Object.keys(limitGroups) as LimitGroup[]).flatMap((group) =>
  Object.values(limitGroups[group].names).map((name): { name: LimitName; group: LimitGroup } => ({ name, group })),
)

const flaggedByName = [
  'dob',
  'birthName',
  'nationality',
  'placeOfBirth',
  'occupation',
  'offlineCode',
  'registrationOfferCode',
  'profession',
  'industry',
  'officePhoneNumber',
  'employerName',
  'employerAddress',
  'ageConfirmation',
  'strongAuthentication',
  'additionalAcknowledgement',
  'accurateRegistrationInfo',
  'communicationConsent',
]

const flaggedWithSuffix = [
  'postCode',
  'state',
  'city',
  'street',
  'houseNumber',
  'email',
  'name',
  'surname',
  'password',
  'confirmPassword',
  'country',
  'currency',
  'acceptTC',
  'acceptNE',
  'username',
  'ssnLast4Digits',
  'gamingTypePreference',
  'acceptNotPEP',
  'acceptFitForPlay',
  'acceptNotSelfExcluded',
  'acceptInformationCA',
  'acceptPersonalUseOnly',
]

/** The flag of the registration settings that makes a field required. */
const fieldRequirementFlags: Readonly<Record<string, string | undefined>> = {
  ...Object.fromEntries(flaggedByName.map((name) => [name, name])),
  ...Object.fromEntries(flaggedWithSuffix.map((name) => [name, `${name}Required`])),
  ...Object.fromEntries(limits.map(({ name, group }) => [name, `${group}Required`])),
  phoneNumber: 'mobileNumberRequired',
  nationalId: 'isNationalIdRequired',
}

type Settings = Readonly<Record<string, unknown>>

export function isRequiredBy(settings: Settings, name: string): boolean {
  if (name === 'security')
    return Boolean(settings.additionalSecurityOnPasswordChange || settings.additionalSecurityOnForgotPassword)
  const flag = fieldRequirementFlags[name]
  return flag !== undefined && Boolean(settings[flag])
}
