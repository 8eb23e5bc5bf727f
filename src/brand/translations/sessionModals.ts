/** The modals of the login, the location and the checks after a login. */
export const sessionModals = {
  'login.no_account': "Don't have an account?",
  'login.password.place_holder': 'Password',
  'login.ssn4.label': 'Last 4 digits of your SSN',
  'login.ssn4.placeholder': 'Enter last 4 digits of your SSN',
  'login.confirm_and_continue': 'Confirm and continue',
  'login.fit_to_play_title': 'Are You Fit To Play?',
  'login.fit_to_play':
    'Please confirm that you are not under the influence of alcohol or any other substance that may impair your judgement when playing.',
  'login.invalid.otp.error':
    'OTP can only contain numbers 0-9. Please ensure that you have entered the correct code and try again.',
}
