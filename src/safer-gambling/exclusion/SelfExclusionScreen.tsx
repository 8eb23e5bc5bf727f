import { Globals } from '@/base/Globals'
import { LimitsPM } from '@/safer-gambling/LimitsPM'
import { LimitsPage } from '@/safer-gambling/parts/LimitsPage'
import { ConnexMessage } from '@/session/compliance/ConnexMessage'
import { presenter } from '@/ui/binding/presenter'
import { DeactivationSection } from './DeactivationSection'
import { TimeoutsSection } from './TimeoutsSection'

/**
 * Waits for no load, so that a failed request can't keep a customer from taking a break. The limits are read for the save,
 * which sends them all: those of the login may have been lowered on another device.
 */
export const SelfExclusionScreen = presenter(LimitsPM, function SelfExclusionScreen() {
  return (
    <LimitsPage title="header.overview.selfExclusion">
      <TimeoutsSection />
      <DeactivationSection />
      {Globals.Features('connexMessage.enabled.selfExclusions') && <ConnexMessage />}
    </LimitsPage>
  )
})
