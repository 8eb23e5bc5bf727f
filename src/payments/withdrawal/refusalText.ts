import { Globals } from '@/base/Globals'
import type { RefusedError } from '@/core/errors'
import { currencySymbol } from '@/core/money'
import { is } from '@/core/wire/checks'

const { translate } = Globals

const minimumPrefix = 'Minimum withdraw amount should be greater than '

/** Why a withdrawal was refused, in the best words that the reply offers. */
export function refusalText({ errType, details, value, body }: RefusedError): string {
  if (errType === 'error.funds.minimum.withdraw.amount') {
    const minimum = details.replace(minimumPrefix, '')
    if (details && !Number.isNaN(Number(minimum))) return `${translate(errType)} ${currencySymbol()}${minimum}`
    return details || translate('withdraw.failed.para1')
  }
  // The translation of the time-out's key is about deposits.
  const translated = errType && errType !== 'error.funds.timeout' ? translate(errType) : ''
  const texts = [translated, details, body.value, value, body.errorDescription, body.error]
  return texts.filter(is.text).find(Boolean) ?? translate('withdraw.failed.para1')
}
