import { presenter } from '@/ui/binding/presenter'
import { BetSwapScreenPM } from './betSwapModels'
import { BSKAds } from './marketplaceKit'

export const BetSwapScreen = presenter(BetSwapScreenPM, function BetSwapScreen({ pm }) {
  return <BSKAds config={pm.config} style={{ width: '100%', height: '100%' }} onClose={pm.handleModal} />
})
