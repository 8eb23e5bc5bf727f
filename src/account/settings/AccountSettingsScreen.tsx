import { Globals } from '@/base/Globals'
import { SwitchRow } from '@/forms/fields/SwitchRow'
import { presenter } from '@/ui/binding/presenter'
import { ListRow } from '@/ui/controls/ListRow'
import { LoadState } from '@/ui/feedback/LoadState'
import { AccountPage } from '@/ui/layout/AccountPage'
import { Card } from '@/ui/layout/Card'
import { createStyle } from '@/ui/theme/resolveStyle'
import { AccountSettingsPM } from './AccountSettingsPM'
import { OddsFormatSelect } from './OddsFormatSelect'

export const AccountSettingsScreen = presenter(AccountSettingsPM, function AccountSettingsScreen({ pm }) {
  return (
    <AccountPage kind="cards" title="settings.title">
      <LoadState of={pm.settings} errorTitle={Globals.translate('settings.not_loaded')}>
        {(settings) => (
          <>
            <Card style={styles.odds}>
              <OddsFormatSelect label={Globals.translate('settings.odds')} />
            </Card>
            <Card>
              <ListRow
                label={Globals.translate('page.notifications')}
                onPress={() => Globals.navigate('MARKETING_PREFERENCES')}
                last
              />
            </Card>
            <Card style={styles.switches}>
              <SwitchRow
                item={{
                  label: Globals.translate('settings.private_profile'),
                  subLabel: Globals.translate('settings.private_profile.hint'),
                  value: settings.privateProfile,
                  onValueChange: pm.setPrivateProfile,
                }}
              />
              <SwitchRow
                item={{
                  label: Globals.translate('settings.show_balance'),
                  value: settings.showBalance,
                  onValueChange: settings.setShowBalance,
                }}
              />
            </Card>
            <Card>
              <ListRow
                label={Globals.translate('account.closure.title')}
                onPress={() => Globals.navigate('ACCOUNT_CLOSURE')}
                last
              />
            </Card>
          </>
        )}
      </LoadState>
    </AccountPage>
  )
})

const styles = createStyle({ odds: { padding: 12 }, switches: { paddingHorizontal: 12 } })
