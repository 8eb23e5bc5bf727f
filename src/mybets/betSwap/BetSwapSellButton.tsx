/*
 * Shows the sell button for one bet once its validation has answered; a refused bet still gets the
 * button, disabled through `config`.
 */
import { marketplace } from '@/platform/nativeModules/marketplace'
import { presenter } from '@/ui/binding/presenter'
import { BetSwapSellButtonPM } from './betSwapModels'

export const BetSwapSellButton = presenter(BetSwapSellButtonPM, function BetSwapSellButton({ pm }) {
  const { BSKButton } = marketplace
  return (
    BSKButton &&
    pm.betValidated && <BSKButton config={pm.config} style={{ width: 120, height: 60, alignSelf: 'center' }} />
  )
})
