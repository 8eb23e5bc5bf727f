import type { enUs } from './enUs'

export type TranslationKey = keyof typeof enUs

/** Keys that a brand may add. Until it does, the caller's fallback shows, or nothing. */
type OptionalKey =
  | 'betslip.auto_cash_out_confirm'
  | 'betslip.auto_cash_out_success'
  | 'betslip.error.bab_selection_limit'
  | 'casino.search_all.casino_game'
  | 'footer.copyright'
  | 'footer.text1'
  | 'footer.text2'
  | 'footer.textUrl'
  | 'personalDetails.connexText1'
  | 'personalDetails.connexUrl'
  | 'register.acceptNotPEPAcceptedAsterisk'
  | 'register.bottomtext'
  | 'register.connex_ontario'
  | 'register.informativeText'
  | 'register.phone_details'
  | 'register.tell_us_about_you'
  | 'register.welcomeBack'
  | 'registration.suggestion'
  | 'responsibleGaming.message'

/**
 * The keys that `translate` accepts. A literal must exist; a template (`sport.name.${code}`) must match the prefix of
 * an existing key; a plain string, such as a code from the server, always passes.
 */
export type TextKey<Key extends string> = Key extends unknown
  ? [Extract<TranslationKey | OptionalKey, Key>] extends [never]
    ? 'There is no text with this key'
    : Key
  : never
