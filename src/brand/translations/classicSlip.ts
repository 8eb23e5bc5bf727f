/**
 * Holds the texts of the classic betslip and of the spin wheel: outcomes of a spin, reasons why a
 * spin failed, and the labels and warnings of the slip. The table is spread into `laterTexts`,
 * where a table further down would replace a repeated key, so a key must be unique among the
 * modules. Names in braces such as `{value}` are placeholders and stay in the text here. A
 * `_plural` key needs its base key in the table too, as with `betslip.num_bet_placed`. The
 * constants hold wordings that more than one error code shares, this first one three.
 */
const notForThisBet = 'This wheel cannot be spun for this bet.'
/**
 * Covers the two codes for a wheel that is inactive on this day or at this hour, so both read the
 * same and a change here reaches both. A wheel outside its start and end dates has texts of its
 * own: `start_date_in_future` reads "This wheel has not started yet.", while
 * `wheel_not_active_on_this_hour` reads this one.
 */
const notNow = 'The wheel is not available right now.'

/** The classic betslip and the reward wheel on its receipt. */
export const classicSlip = {
  'betslip.bet_builder.needs_legs': 'Add two or more selections from this game that can be combined.',
  'betslip.booking_code.hint': 'Your betslip is saved under this code. No bet has been placed yet.',

  'betslip.spinwheel.result.free_bet': 'You won a {value} free bet',
  'betslip.spinwheel.result.free_spin': 'You won {value} free spins',
  'betslip.spinwheel.result.odds_boost': 'You won a {value}% odds boost on this bet',
  'betslip.spinwheel.result.insurance': 'You won insurance for {value} leg of this bet',
  'betslip.spinwheel.result.insurance_plural': 'You won insurance for {value} legs of this bet',
  'betslip.spinwheel.result.rescue_insurance': 'You won a {value}-leg rescue on this bet',
  'betslip.spinwheel.result.full_insurance': 'You won full insurance on this bet',

  'betslip.spinwheel.error.unknown_error':
    'Your spin was not confirmed. If it went through, the reward is in your bonuses or on this bet.',
  'betslip.spinwheel.error.not_carried_out': 'We received no answer to your spin. Please spin again.',
  'betslip.spinwheel.error.bet_already_used':
    'The wheel has been spun for this bet. The reward is in your bonuses or on this bet.',
  'betslip.spinwheel.error.no_template_found_for_bet': notForThisBet,
  'betslip.spinwheel.error.invalid_bet': notForThisBet,
  'betslip.spinwheel.error.wheel_not_valid_for_bet': notForThisBet,
  'betslip.spinwheel.error.draw_reward_failed': 'No reward could be drawn.',
  'betslip.spinwheel.error.start_date_in_future': 'This wheel has not started yet.',
  'betslip.spinwheel.error.end_date_in_past': 'This wheel has ended.',
  'betslip.spinwheel.error.wheel_not_active_on_this_day': notNow,
  'betslip.spinwheel.error.wheel_not_active_on_this_hour': notNow,
  'betslip.spinwheel.error.invalid_segment': 'This wheel is not available for your account.',
  'betslip.spinwheel.error.insufficient_funds': 'Your reward balance is too low for a spin.',
  'betslip.spinwheel.error.max_uses_exceeded': 'This wheel has no spins left.',
  'betslip.spinwheel.error.max_punter_uses_exceeded': 'You have used all your spins of this wheel.',

  'betslip.combi_bets.name': 'Parlay',
  'betslip.bet_tab_name.multiple': 'Parlay',
  'betslip.teaser_tab.name': 'Teaser',
  'betslip.accept_and_place_bet': 'Accept and Place Bet',
  'betslip.clear_betslip': 'Clear Betslip',
  'betslip.wallet': 'Wallet',
  'betslip.holdToRemove': 'Hold bet to remove',
  'betslip.label.potential_returns': 'Total Payout',
  'betslip.odds_change': 'Odds Changed',
  'betslip.special_free_bet_bonus_available': 'Special free bet bonus available:',
  'betslip.suspendedText': 'Selection Suspended',
  'betslip.total_potential_returns': 'Total Potential Returns',
  'betslip.placebet.suspended.warning': 'One of your selections is suspended.',
  'betslip.placebet.suspended.warning_multiple': 'Odds have changed and one of your selections is suspended.',
  'betslip.placebet.suspended.maintext': 'Place bet',
  'betslip.placebet.suspended.subtext': 'Accept changes, remove anything suspended and',
  'betslip.placebet.suspended.subtext.accept': 'Accept all odds changes to continue',
  'betslip.num_bet_placed': '{num} Bet Placed',
  'betslip.num_bet_placed_plural': '{num} Bets Placed',
}
