/**
 * Holds constants for casino games: the wording and button actions of tax notices, the messages
 * that games send or receive, and lists of aggregators. A notice in `W2G_EVENT_MESSAGES` leads
 * through its `buttonAction` to its button text. Round-end messages are keyed by aggregator, and
 * the list of aggregators whose notices wait is derived from those keys, so adding an entry there
 * extends the list as well.
 */
export const W2G_EVENT_ACTIONS = {
  IRS_W9_FORM_COMPLETION: 'IRS_W9_FORM_COMPLETION',
  TAX_NOTICE_ACKNOWLEDGEMENT: 'TAX_NOTICE_ACKNOWLEDGEMENT',
} as const

/**
 * Keyed by the action values: a message built by `withheld` carries `IRS_W9_FORM_COMPLETION` and
 * so finds "COMPLETE IRS W-9 FORM". A new action needs an entry here too.
 */
export const W2G_EVENT_BUTTON_TEXTS = {
  IRS_W9_FORM_COMPLETION: 'COMPLETE IRS W-9 FORM',
  TAX_NOTICE_ACKNOWLEDGEMENT: 'I ACKNOWLEDGE TAX NOTICE',
} as const

const withheld = (p1: string) =>
  Object.freeze({
    p1,
    p2: 'Please click below to complete your IRS W-9 form. Once received and added to your account, we can issue back your withheld winnings amount immediately.',
    buttonAction: W2G_EVENT_ACTIONS.IRS_W9_FORM_COMPLETION,
  })

/**
 * `{brand}` is literal text, not a template expression, and here it stands in `p2` as well, so
 * filling it in must cover both paragraphs.
 */
const reported = (p1: string) =>
  Object.freeze({
    p1,
    p2: '{brand} will issue you a W-2G Gambling Winnings Tax form each January for every reportable winning event during the prior tax year. If you have any questions, please contact us.',
    buttonAction: W2G_EVENT_ACTIONS.TAX_NOTICE_ACKNOWLEDGEMENT,
  })

/** Legal wording, so it is not translated. Named after the event's `displayW9FormLink`, `type` and `gameType`. */
export const W2G_EVENT_MESSAGES = {
  TRUE_TYPE1_SLOT: withheld(
    'Congratulations on your slot game win of $1,200 and greater! {brand} is required by law to report and withhold 24% of your win amount until you submit a standard IRS W-9 form.',
  ),
  TRUE_TYPE1_LIVE: withheld(
    'Congratulations on your big win. As your wager was won with greater than 300 to 1 odds and exceeded a win amount of $600, {brand} is required by law to report and withhold 24% of your win amount until you submit a standard IRS W-9 form.',
  ),
  FALSE_TYPE1_SLOT: reported(
    'Congratulations on your slot game win of $1200 and greater! As you have already filed an IRS W-9 form with {brand}, your winnings have been paid in full.',
  ),
  FALSE_TYPE1_LIVE: reported(
    'Congratulations on your big win exceeding $600 with odds of 300 to 1 or greater. As you have already filed an IRS W-9 form with {brand}, your winnings have been paid in full.',
  ),
  ANY_TYPE2_ANY: reported(
    'Congratulations on your SUPER big win! As your win is over $5,000 with odds of 300 to 1 or greater, {brand} is required by law to withhold 24% of your winnings amount to be paid to the IRS on your behalf.',
  ),
}

/**
 * Joining the three parts of a message key works for TYPE1 alone: `TRUE_TYPE1_SLOT` exists,
 * `TRUE_TYPE2_SLOT` does not, because TYPE2 has the single key `ANY_TYPE2_ANY`.
 */
export const W2G_EVENT_TAX_TYPES = { TYPE1: 'TYPE1', TYPE2: 'TYPE2' } as const
export const W2G_EVENT_GAME_TYPES = { LIVE: 'LIVE', SLOT: 'SLOT' } as const

export const EVOLUTION_GAME_EVENTS = { GAME_LIFECYCLE: 'EVO:GAME_LIFECYCLE' } as const
export const OGS_GAME_EVENTS = { GAME_ANIMATION_COMPLETE: 'gameAnimationComplete' } as const

/**
 * The type admits `undefined` because an aggregator may have no entry: OGS reports the end of a
 * round but has no stop command here.
 */
export const STOP_AUTOPLAY_COMMANDS: Readonly<Record<string, object | undefined>> = Object.freeze({
  EVOLUTION: { command: 'EVO:STOP_AUTOPLAY' },
  PARIPLAY: { type: 'stopAutobet' },
})

/** The members of the message with which each aggregator's game reports the end of a round. */
export const ROUND_END_MESSAGES: Readonly<Record<string, object | undefined>> = {
  OGS: { gcmevent: OGS_GAME_EVENTS.GAME_ANIMATION_COMPLETE },
  PARIPLAY: { type: 'roundEnded' },
  EVOLUTION: { event: EVOLUTION_GAME_EVENTS.GAME_LIFECYCLE, interruptAllowed: true },
}

/** In their games a tax notice waits for the end of the round. */
export const ANIMATION_HANDLED_AGGREGATORS: readonly string[] = Object.keys(ROUND_END_MESSAGES)

/** Their launch URL comes from the server. */
export const PROVIDER_LAUNCH_AGGREGATORS: readonly string[] = [
  'PARIPLAY',
  'EVOLUTION',
  'PRAGMATICPLAY',
  'PRAGMATICPLAY_LIVE',
  'GAMESGLOBAL',
  'SPRIBE',
  'PLAYNGO',
]

/** As a selected provider it means no filter. */
export const ALL_PROVIDERS = 'All Providers'
