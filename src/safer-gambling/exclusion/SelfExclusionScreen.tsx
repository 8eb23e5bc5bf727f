import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { LimitsPage } from '@/safer-gambling/parts/LimitsPage'
import { ConnexMessage } from '@/session/compliance/ConnexMessage'
import { DeactivationSection } from './DeactivationSection'
import { TimeoutsSection } from './TimeoutsSection'

/** Needs no load, so that a failed request can't keep a customer from taking a break. */
export const SelfExclusionScreen = observer(function SelfExclusionScreen() {
  return (
    <LimitsPage title="header.overview.selfExclusion">
      <TimeoutsSection />
      <DeactivationSection />
      {Globals.Features('connexMessage.enabled.selfExclusions') && <ConnexMessage />}
    </LimitsPage>
  )
})
