import { Globals } from '@/base/Globals'
import { SwitchRow } from '@/forms/fields/SwitchRow'
import { displayPreferencesStore } from '@/session/preferences/displayPreferencesStore'
import { presenter } from '@/ui/binding/presenter'
import { ListRow } from '@/ui/controls/ListRow'
import { PartNotLoaded } from '@/ui/feedback/NotLoaded'
import { AccountPage } from '@/ui/layout/AccountPage'
import { Card } from '@/ui/layout/Card'
import { createStyle } from '@/ui/theme/resolveStyle'
import { AccountSettingsPM } from './AccountSettingsPM'
import { OddsFormatSelect } from './OddsFormatSelect'

const store = displayPreferencesStore

export const AccountSettingsScreen = presenter(AccountSettingsPM, function AccountSettingsScreen({ pm }) {
  const missing = [store.heldPrivacy, store.held].find(({ value, hasFailed }) => hasFailed && value === undefined)
  return (
    <AccountPage kind="cards" title="settings.title">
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
      {/* Until the server's values are known the switches are disabled, so that no default is taken for a choice. */}
      <Card style={styles.switches}>
        <SwitchRow
          item={{
            label: Globals.translate('settings.private_profile'),
            subLabel: Globals.translate('settings.private_profile.hint'),
            value: store.privateProfile,
            onValueChange: pm.setPrivateProfile,
            disabled: store.heldPrivacy.value === undefined,
          }}
        />
        <SwitchRow
          item={{
            label: Globals.translate('settings.show_balance'),
            value: store.showBalance,
            onValueChange: store.setShowBalance,
            disabled: store.held.value === undefined,
          }}
        />
        {missing && <PartNotLoaded title={Globals.translate('settings.not_loaded')} of={missing} />}
      </Card>
      <Card>
        <ListRow
          label={Globals.translate('account.closure.title')}
          onPress={() => Globals.navigate('ACCOUNT_CLOSURE')}
          last
        />
      </Card>
    </AccountPage>
  )
})

const styles = createStyle({ odds: { padding: 12 }, switches: { paddingHorizontal: 12 } })
