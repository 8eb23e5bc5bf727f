/*
 * Fills the page with the marketplace's BSKAds view. Its config comes from the model, which blanks
 * the session token on dispose, and closing the view navigates Home.
 */
import { marketplace } from '@/platform/nativeModules/marketplace'
import { presenter } from '@/ui/binding/presenter'
import { PageMissing } from '@/ui/feedback/NotLoaded'
import { BetSwapScreenPM } from './betSwapModels'

export const BetSwapScreen = presenter(BetSwapScreenPM, function BetSwapScreen({ pm }) {
  const { BSKAds } = marketplace
  // Only a typed URL leads here without the module.
  if (!BSKAds) return <PageMissing />
  return <BSKAds config={pm.config} style={{ width: '100%', height: '100%' }} onClose={pm.handleModal} />
})
