/** Deposits and withdrawals. */
export const payments = {
  'deposit.minimum_amount': 'Minimum deposit amount is {minAmount}',
  'deposit.success': 'Deposit Success',
  'deposit.deposit_successful': 'Your deposit was successful',
  'deposit.canceled': 'Deposit canceled',
  'deposit.pending':
    'Great! Please open the link we sent on a mobile phone to get your barcode and payment instructions.',
  'deposit.paysafecash_note': 'Please go to a Paysafecash payment point to complete the transaction',
  'deposit.error.title_deposit_not_processed': 'Deposit failed',
  'deposit.error.deposit_not_processed': 'We could not process your deposit request. Please review your details.',
  'deposit.account_restricted': 'Unable to Deposit, please contact Customer Services',
  'deposit.complete_your_registration': 'Please complete your registration before trying to Deposit!',
  'deposit.verify_your_account': 'Please verify your account before trying to Deposit!',
  'deposit.verify_your_email': 'Please confirm your email address before trying to Deposit!',
  'deposit.required.license': 'By making a deposit you accept the payment terms in our Terms and Conditions.',
  tappp_self_limits_error: 'Deposit request exceeds your self limits.',

  'deposit.have_promotion_code': 'I have a promotional code',
  'deposit.bonus_code': 'Bonus Code',
  deposit_redeem: 'Apply',
  'deposit.delete_bonus': 'Delete Bonus',
  'deposit.bonus_amount_redeemed_part1': 'You get:',
  'deposit.bonus_amount_redeemed_part2': 'bonus',
  'deposit.freebet_bonus_message.body':
    'This code is for a free bet and needs no deposit. You can use it on your Promotions page.',
  'deposit.bonus_error.body': 'Please ensure the spelling is correct.',
  'deposit.bonus_error.bonus_active': 'You already have an active bonus.',
  'deposit.bonus_error.minimum_deposit': 'The minimum deposit amount for this bonus is',
  'deposit.bonus_error.maximum_deposit': 'The maximum deposit amount for this bonus is',
  'deposit.bonus_error.must_redeem_bonus':
    'You must click redeem in order to receive your bonus. If you no longer want to use your bonus code please delete it.',
  'deposit.bonus_used.sentence_one': 'You are not entitled to use this bonus.',
  'deposit.bonus_used.sentence_two': 'Please try another one.',
  'deposit.errors.no_bonus_found_for_that_bonus_code': 'No bonus found with that bonus code.',

  'withdraw.withdraw': 'Withdraw',
  'withdraw.not_allowed.para1': 'Unable to Withdraw, please contact Customer Services',
  'withdraw.complete_your_registration': 'Please complete your registration before trying to Withdraw!',
  'withdraw.verify_your_email': 'Please confirm your email address before trying to Withdraw!',
  'withdraw.complete_deposit_before_withdrawal': 'Please complete a deposit to be able to withdraw funds',
  'withdraw.success.para1': 'Your withdrawal request will be processed as quickly as possible.',
  'withdraw.success.v2.para1': 'Your withdrawal request will be processed as quickly as possible.',
  'withdraw.failed.para1': 'Withdrawal failed',
  'withdraw.bonus_opt_out_header': 'Bonus Opt Out',
  'withdraw.bonus_opt_out_description':
    'To continue with your withdrawal, you will be Opt-ed out of your current casino bonus.',
  'withdraw.bonus_opt_out_btn': 'Opt Out and Withdraw',
  'withdraw.choose_another_method':
    'Part of your balance has to go back to the way you paid it in. Please choose that method.',
  'withdraw.why_have_i_been_asked': 'Why am I being asked this?',
  'withdraw.eta': 'How long will my withdrawal take?',
  'withdraw.playerWithdrawalForm': 'Withdrawal for another person',
  'withdraw.newfield.full_name.place_holder': 'Full Name',
  'select_amount.amount_to_withdraw': 'How much would you like to withdraw?',

  'withdrawal.select_method': 'Please select your withdrawal method',
  'withdrawal.method.vippreferred': 'VIP Preferred',
  'withdrawal.method.sightline': 'Play+',
  'withdrawal.method_enroll_button': 'Enroll',
  'withdrawal.enrollment.error': 'An error occured during enrollment process',
  'withdrawal.enrollment.fail': 'Withdrawal enrollment failed',
  'withdrawal.disabled': 'WITHDRAWALS ARE ALLOWED BASED ON SUCCESSFUL DEPOSITS ONLY!',
  'withdrawal.pending_withdrawal': 'You already have a pending withdrawal request.',
  'withdrawal.request_approved': 'Your withdrawal request has been approved',
  'withdrawal.request_rejected': 'Your withdrawal request has been rejected',
  'withdrawal.request_successful': 'Your withdrawal request was successful!',
  'withdrawal.request_will_be_credited_24_hours':
    'The amount requested will be credited within 24 hours (business days).',
  'withdrawal.approval_required_header': 'Approval required',
  'withdrawal.approval_required_body':
    'We need to review your withdrawal request, once approved you can complete your transaction here.',
  'withdrawal.cancel.para2':
    'Your withdrawal cancellation is being process. Once processed your balance will be updated to reflect this',
  'withdrawal.third_party_determination_question':
    'Are you making this withdrawal on instructions of another person or entity?',
  'withdrawal.atm_cash.enter_amount': 'Enter withdraw request in $20 increments. A $5 ATM fee will be added to total.',
  'withdrawal.atm_cash.phone_input.title': 'Phone number to receive text',
  'withdrawal.atm_cash.phone_number_information':
    'This number must be valid and able to receive SMS text messages. You will receive a text from the processor with important information to complete your transaction.',
  'withdrawal.atm_cash.phone_number_update':
    'If this is not your number, please contact customer support to have it changed before you continue.',
  'withdrawal.atm_cash.pin_input.title': 'Enter 4 digit pin',
  'withdrawal.atm_cash.pin_input.placeholder': 'Pin number',
  'withdrawal.atm_cash.deadline': 'The transaction must be completed at a participating ATM prior to 2AM CST.',
  'withdrawal.atm_cash.label':
    'At the ATM you need your phone with the text message and the 4 digit pin that you choose here. Participating ATMs can be found here:',
  'account.cage.deposit.withdrawal':
    'You can also deposit and withdraw in cash at the cage of the Velmora Casino Resort. Please bring a valid government issued photo ID. For questions please contact customer service.',

  // The payment service sends these keys.
  'error.funds.active.deposit.bonus': 'You have an active deposit bonus. Please complete or cancel it first.',
  'error.funds.bonus.invalid': 'This bonus cannot be used for your deposit.',
  'error.funds.card.withdraw.cooling.period':
    'This card was added a short time ago. Please wait a little before you withdraw to it.',
  'error.funds.deposit.limit': 'This deposit is above your deposit limit.',
  'error.funds.insufficient.funds': "You don't have sufficient funds to make this withdrawal",
  'error.funds.lifetime.deposit.limit.exceeded': 'Lifetime Deposit Limit Exceeded',
  'error.funds.minimum.withdraw.amount': 'Minimum withdraw amount should be greater than',
  'error.funds.paysafe.ssn.required.for.vippreffered.payout':
    "I'm afraid we've been unable to proceed with your request, please contact customer support for assistance",
  'error.funds.paysafe.ssn.required.for.vippreffered.register':
    "I'm afraid we've been unable to proceed with your request, please contact customer support for assistance",
  'error.funds.timeout': 'You are taking a time-out and cannot deposit.',
  'error.funds.withdraw.closed.loop':
    'Part of your balance has to go back to the way you paid it in. Please choose that method.',
}
