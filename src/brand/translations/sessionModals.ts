/** The modals of the login, the location, the update and the checks after a login. */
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

  'version_update.modal_header': 'Time for an update',
  'version_update.note': 'This version of the app is no longer supported.',
  'version_update.description': 'Please install the latest version to keep betting and access your account.',
  'version_update.btn_text': 'Update now',
  'state_select.title': 'Please pick your state',
  'location.checking': 'Checking your location',
  'location.restricted': 'Betting is not available where you are',
  'location.notAvailable': 'You can use the app as soon as you are back in a state that we serve.',
}
