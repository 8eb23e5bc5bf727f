import { Globals } from '@/base/Globals'
import { SwitchRow } from '@/forms/fields/SwitchRow'
import { presenter } from '@/ui/binding/presenter'
import { Button } from '@/ui/controls/Button'
import { LoadState } from '@/ui/feedback/LoadState'
import { AccountPage } from '@/ui/layout/AccountPage'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText } from '@/ui/theme/themed'
import { CommunicationPreferencesPM, MarketingPreferencesPM } from './CommunicationPreferencesPM'
import { shownConditions } from './communicationPreferencesStore'

const labels = {
  offersEmail: 'email',
  offersPhone: 'phone',
  offersSms: 'sms',
  offerPromotion: 'promotion',
  loginAttemptNotification: 'loginAttemptNotification',
} as const

export const CommunicationPreferencesView = presenter(
  CommunicationPreferencesPM,
  function CommunicationPreferencesView({ pm }) {
    return (
      <LoadState of={pm.conditions} errorTitle={Globals.translate('settings.not_loaded')}>
        {() => (
          <>
            <ThemedText accessibilityRole="header" style={styles.heading}>
              {Globals.translate('communication.header.contact_me')}
            </ThemedText>
            {shownConditions().map((name) => (
              <SwitchRow
                key={name}
                item={pm.switchOf(name, Globals.translate(`communication.checkbox.${labels[name]}`, '', undefined, 2))}
              />
            ))}
            <Button
              label={Globals.translate('account.my_details.save_update')}
              disabled={!pm.isChanged}
              busy={pm.isSaving}
              onPress={() => void pm.saveCommunicationPreferences()}
              style={styles.save}
            />
          </>
        )}
      </LoadState>
    )
  },
)

export const CommunicationPreferencesScreen = () => (
  <AccountPage title="header.overview.communication">
    <CommunicationPreferencesView />
  </AccountPage>
)

export const MarketingPreferencesScreen = presenter(
  MarketingPreferencesPM,
  function MarketingPreferencesScreen({ pm }) {
    return (
      <AccountPage title="page.notifications">
        <LoadState of={pm.conditions} errorTitle={Globals.translate('settings.not_loaded')}>
          {() => (
            <>
              <SwitchRow item={pm.switchOf('offersSms', Globals.translate('settings.marketing.sms'))} />
              <SwitchRow item={pm.switchOf('offersEmail', Globals.translate('settings.marketing.email'))} />
            </>
          )}
        </LoadState>
      </AccountPage>
    )
  },
)

const styles = createStyle({
  heading: { marginBottom: 8, fontSize: 13, lineHeight: 18, fontWeight: '600' },
  save: { marginTop: 16 },
})
