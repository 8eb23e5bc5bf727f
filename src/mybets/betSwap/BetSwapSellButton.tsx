import { presenter } from '@/ui/binding/presenter'
import { BetSwapSellButtonPM } from './betSwapModels'
import { BSKButton } from './marketplaceKit'

export const BetSwapSellButton = presenter<{ betId: number }, BetSwapSellButtonPM>(
  BetSwapSellButtonPM,
  function BetSwapSellButton({ pm }) {
    return pm.betValidated && <BSKButton config={pm.config} style={{ width: 120, height: 60, alignSelf: 'center' }} />
  },
)
