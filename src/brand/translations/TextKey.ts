import type { enUs } from './enUs'

export type TranslationKey = keyof typeof enUs

/** Texts that a brand may add. Until it does, the caller's fallback shows, or nothing. */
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
 * The keys that `translate` takes. One that is written out must exist; one that is put together (`sport.name.${code}`)
 * must begin like one that exists; a plain string, such as a code from the server, passes.
 */
export type TextKey<Key extends string> = Key extends unknown
  ? [Extract<TranslationKey | OptionalKey, Key>] extends [never]
    ? never
    : Key
  : never
