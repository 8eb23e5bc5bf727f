/** Words, form labels, buttons and dates that many screens share. */
export const common = {
  day: 'day',
  days: 'days',

  'error.try_again': 'There was an error, please try again.',

  'generic.add_bonus': 'Add Bonus',
  'generic.bet': 'Bet',
  'generic.bet_builder': 'SGP',
  'generic.deposit': 'Deposit',
  'generic.remove_bonus': 'Remove Bonus',
  'generic.suspended': 'SUSPENDED',

  'popup.cancel': 'Cancel',

  'word.decline': 'Decline',
  'word.enable': 'Enable',
  'word.update': 'Update',

  'forms.cancel': 'Cancel',
  'forms.close': 'Close',
  'forms.ok': 'OK',
  'forms.start_chat': 'Start chat',
  'forms.try_again': 'Try again',

  'date.today': 'Today',
  'date.tomorrow': 'Tomorrow',
}
