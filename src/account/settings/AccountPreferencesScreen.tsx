import { observer } from 'mobx-react-lite'
import { Select } from '@/account/shared/Select'
import { Globals } from '@/base/Globals'
import { localeStore } from '@/i18n/localeStore'
import { AccountPage } from '@/ui/layout/AccountPage'
import { createStyle } from '@/ui/theme/resolveStyle'
import { CommunicationPreferencesView } from './CommunicationPreferencesScreen'
import { OddsFormatSelect } from './OddsFormatSelect'

export const AccountPreferencesScreen = observer(function AccountPreferencesScreen() {
  return (
    <AccountPage title="account.title.preferences">
      <OddsFormatSelect label={Globals.translate('header.odds_format')} style={styles.row} />
      <Select
        label={Globals.translate('header.language.title')}
        items={Globals.Features('locale.langAvailableToSelect').map(({ code, label }) => ({ label, value: code }))}
        value={Globals.language}
        onChange={(code) => void localeStore.setTranslationOnChange(code)}
        style={styles.row}
      />
      {Globals.Features('account.displayCommunicationInPreferences') && <CommunicationPreferencesView />}
    </AccountPage>
  )
})

const styles = createStyle({ row: { marginBottom: 24 } })
