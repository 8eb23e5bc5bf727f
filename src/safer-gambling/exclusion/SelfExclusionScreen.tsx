import { Globals } from '@/base/Globals'
import { LimitsPage } from '@/safer-gambling/parts/LimitsPage'
import { ConnexMessage } from '@/session/compliance/ConnexMessage'
import { DeactivationSection } from './DeactivationSection'
import { TimeoutsSection } from './TimeoutsSection'

/** Needs no load, so that nothing stands between a customer and a break. */
export function SelfExclusionScreen() {
  return (
    <LimitsPage title="header.overview.selfExclusion">
      <TimeoutsSection />
      <DeactivationSection />
      {Globals.Features('connexMessage.enabled.selfExclusions') && <ConnexMessage />}
    </LimitsPage>
  )
}
