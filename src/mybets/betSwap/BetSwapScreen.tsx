import { Globals } from '@/base/Globals'
import { marketplace } from '@/platform/nativeModules/marketplace'
import { presenter } from '@/ui/binding/presenter'
import { StatusBlock } from '@/ui/feedback/StatusBlock'
import { BetSwapScreenPM } from './betSwapModels'

export const BetSwapScreen = presenter(BetSwapScreenPM, function BetSwapScreen({ pm }) {
  const { BSKAds } = marketplace
  // Only a typed URL leads here without the module.
  if (!BSKAds) return <StatusBlock icon="swap" title={Globals.translate('page.missing')} />
  return <BSKAds config={pm.config} style={{ width: '100%', height: '100%' }} onClose={pm.handleModal} />
})
