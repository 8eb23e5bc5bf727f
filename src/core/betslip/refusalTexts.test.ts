import { options } from '@/core/options'
import { setCustomer } from '@/core/test/setCustomer'
import { betslipInputs } from './betslipInputs'
import { refusalText } from './refusalTexts'

const texts: Record<string, string> = {
  'betslip.error.stake_limit': 'At most {amount}',
  'betslip.error.stake_limit.no_amount': 'Too much',
  'betslip.error.min_stake': 'At least {amount}',
  'betslip.error.price_change_from': 'From {oldOdds} to {newOdds}',
  'betslip.error.betslip_rejected': 'Not taken',
}

setCustomer({})
betslipInputs.minStake = 0.1
options.translate = (key, params = {}) =>
  (texts[key] ?? '').replace(/\{(\w+)\}/g, (hole, name: string) => String(params[name] ?? hole))

test.each([
  ['STAKE_LIMIT', 5, 'At most $5.00'],
  ['STAKE_LIMIT', undefined, 'Too much'],
  ['MIN_STAKE', undefined, 'At least $0.10'],
  ['PRICE_CHANGE_FROM', undefined, 'Not taken'],
  ['SOMETHING_NEW', undefined, 'Not taken'],
])('a bet refused for %s with the limit %s: %s', (rejectionReason, limitedStake, text) => {
  expect(refusalText({ status: 'REJECTED', rejectionReason, limitedStake })).toBe(text)
})
