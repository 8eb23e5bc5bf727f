import { Globals } from '@/base/Globals'
import { DeactivationSection } from '@/safer-gambling/exclusion/DeactivationSection'
import { TimeoutsSection } from '@/safer-gambling/exclusion/TimeoutsSection'
import { LimitsPM } from '@/safer-gambling/LimitsPM'
import { limitGroups } from '@/safer-gambling/limitTable'
import { LimitsPage } from '@/safer-gambling/parts/LimitsPage'
import { ConnexMessage } from '@/session/compliance/ConnexMessage'
import { presenter } from '@/ui/binding/presenter'
import { ListRow } from '@/ui/controls/ListRow'
import { LoadState } from '@/ui/feedback/LoadState'
import { Card } from '@/ui/layout/Card'
import { SectionTitle } from '@/ui/layout/SectionTitle'
import { LimitSection } from './LimitSection'
import { SessionLimitSection } from './SessionLimitSection'

const openSelfExclusion = () => Globals.navigate('SELF_EXCLUSION')

export const AccountExclusionsScreen = presenter(LimitsPM, function AccountExclusionsScreen({ pm }) {
  const { deposit, stake, ...others } = limitGroups
  const optional = Object.values(others).filter(({ feature }) => feature && Globals.Features(feature))
  const offersExclusion = Globals.Features('account.accountExclusions.timeoutAndDeactivationInLimitsView')
  return (
    <LimitsPage title="header.overview.account_exclusions">
      <SectionTitle>{Globals.translate('header.overview.account_exclusions')}</SectionTitle>
      {/* First, as taking a break needs no load, and what loads late must not push it away under the finger. */}
      {offersExclusion ? (
        <>
          <TimeoutsSection />
          <DeactivationSection />
        </>
      ) : (
        <Card>
          <ListRow label={Globals.translate('self_exclusion.timeouts')} onPress={openSelfExclusion} />
          <ListRow label={Globals.translate('self_exclusion.deactivate_account')} onPress={openSelfExclusion} last />
        </Card>
      )}
      {Globals.Features('connexMessage.enabled.limits') && <ConnexMessage />}
      <LoadState of={pm.limits} errorTitle={Globals.translate('self_exclusion.not_loaded')}>
        {() => (
          <>
            <LimitSection group={deposit} />
            <LimitSection group={stake} />
            <SessionLimitSection />
            {optional.map((group) => (
              <LimitSection key={group.title} group={group} />
            ))}
          </>
        )}
      </LoadState>
    </LimitsPage>
  )
})
