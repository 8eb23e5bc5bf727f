import { brandFeatures } from '@/brand/features'

/** Login, logout, account status and bonus messages, which may appear on any screen. */
export const session = {
  'login.session_ended': 'Your session has ended. Please log in again.',
  'login.session_limit': 'You have reached your session limit.',
  'login.password.account_locked_mobile':
    'Your account is locked after too many failed attempts. Please contact customer service to have it unlocked.',
  'login.update_account_details':
    'Thank you for playing with {customerName}! Please take a moment to review your profile and check that everything is up to date.',
  'login.2Fa.INVALID_AUTH_TOKEN': '2FA Authentication Failure ',
  'login.error.failed': 'Please check your credentials.',
  'login.error.unknown_username': 'username does not exist',
  'login.error.migrated_user_needs_password_change': 'Your password has expired!',
  'login.error.invalid_credentials': 'Invalid credentials entered',
  'login.error.deactivated': 'This account is self-excluded.',
  'login.error.permissions_error': 'This user does not have permission to login',
  'login.error.suspended': 'Account status is SUSPENDED.',
  'login.error.weekly_activity_limit': 'Weekly Activity Limit - {loginActivity}',
  'login.error.daily_session_limit': 'Daily session limit has been exceeded',
  'login.error.login_limit_error': 'We are currently at the Login Limit, please try again later.',
  'login.error.username_empty': 'Please enter username and password',
  'login.error.invalid_auth_token': '2FA Authentication Failure',
  'login.error.timeout': 'You are timed out.',
  'login.error.attempts_remaining': '{attempts} attempts remaining',
  'account.login.error': 'Login Error',
  'account.login.invalid_credentials_error': 'Login Error',
  'account.status.suspended': 'Account status is SUSPENDED',
  'twoFactorPopup.invalid_code': 'Invalid Code',
  'signup.biometric.login': 'Sign In With Biometric Login',
  'popup.biometricLogin': 'Biometric Login',
  'popup.biometricLogin.wouldLikeQuestion':
    'Would you like to enable biometric login? Use of keychain is required for touch or face ID login. This option will be offered per user mobile device.',
  'popup.biometricLogin.logInAgain':
    'Please log out and log in with your password. You can then enable biometric login for your account.',
  'popup.signedIn.updateDetailsHeader': 'New Sign In Details',
  'popup.signedIn.updateDetailsBody': 'Would you like to update your sign in details with these new credentials',
  'ostrel.admin_panel.logout_confirm': 'Are you sure you want to logout?',
  'popup.logged_out': 'You are now logged out',
  'popup.logged_out.needHelpReason':
    'Thank you for playing with us. If you ever need help to stay in control, our Responsible Gaming page is there for you.',
  'popup.logged_out.sessionLimitReason':
    'You have reached your session limit. Take a break: our Responsible Gaming page has advice and help.',
  'popup.logged_out.responsibleGaming': 'RESPONSIBLE GAMING',
  'auto_logout.title': 'Auto logout',
  'auto_logout.content': 'You will be logged out automatically in {minutes} mins due to inactivity.',
  'auto_logout.action': 'You have been automatically logged out due to {minutes} minutes of inactivity.',

  'registration.statuses.activated': "Congrats! You're activated!",
  'registration.statuses.incomplete': 'Please complete your registration',
  'registration.statuses.unverified_email': 'Please confirm your email address',
  'registration.statuses.unverified_kyc': 'Please verify your identity',
  'registration.statuses.update_details': 'Please update your Account details',
  'self_exclusion.timeout_popup':
    'This account is on timeout until {timeoutUntil}. During the timeout, you cannot deposit, wager, or make changes to your account. {support}',
  'self_exclusion.timeout_popup.without_end':
    'This account is on timeout. During the timeout, you cannot deposit, wager, or make changes to your account. {support}',

  'mybonuses.completed_before_cancel': 'You had already completed this promotion, so nothing has been removed.',
  'mybonuses.cancel_unconfirmed': 'We could not confirm the cancellation. Please check your promotions in a moment.',
  'deposit.limit_exceedance.title': 'Deposit Limit Exceeded',
  'deposit.limit_exceedance.money_mobile': 'Your deposit amount is going to exceed the ',
  'deposit.limit_exceedance.money_mobile_text': [
    'limit. Please acknowledge this to resume playing.',
    'You can set limits for your deposits, wagers and time at any time. The button below takes you to our Responsible Gaming page with more information.',
    'If you want to close your account, please contact our customer support.',
    `${brandFeatures.responsibleGaming.message} ${brandFeatures.responsibleGaming.helplineNumber}`,
  ].join('\n\n'),
  'deposit.limit_exceedance.accept': 'Accept',
  'deposit.limit_exceedance.deny': 'Deny',
} as const
