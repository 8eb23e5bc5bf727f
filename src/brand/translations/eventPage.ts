/** The event page's states, and the states of matches. */
export const eventPage = {
  'event.not_loaded': 'This game could not be loaded',
  'event.gone': 'No longer available',
  'event.gone_hint': 'Betting on this event has been withdrawn.',
  'event.over': 'This game is over',
  'event.race_over': 'This race is over',
  'event.over_hint': 'Bets on it are being settled.',
  'event.final_score': 'Final score: {score}',
  'event.full_market': 'View Full Market',

  // Match states by the server's short codes.
  'event.status.1h': '1st Half',
  'event.status.2h': '2nd Half',
  'event.status.ht': 'Halftime',
  'event.status.q1': '1st Quarter',
  'event.status.q2': '2nd Quarter',
  'event.status.q3': '3rd Quarter',
  'event.status.q4': '4th Quarter',
  'event.status.p1': '1st Period',
  'event.status.p2': '2nd Period',
  'event.status.p3': '3rd Period',
  'event.status.ot': 'Overtime',
  'event.status.end_q1': 'End of 1st',
  'event.status.end_q3': 'End of 3rd',
  'event.status.end_p1': 'End of 1st',
  'event.status.end_p2': 'End of 2nd',
}
