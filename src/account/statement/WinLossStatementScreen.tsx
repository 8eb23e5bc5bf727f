/*
 * Lets the customer pick a year and export its statement. The year, the list of years and the busy
 * state live in the model that presenter passes in as pm, so the page only displays them and
 * forwards the events.
 */
import { Select } from '@/account/shared/Select'
import { Globals } from '@/base/Globals'
import { presenter } from '@/ui/binding/presenter'
import { Button } from '@/ui/controls/Button'
import { AccountPage } from '@/ui/layout/AccountPage'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText } from '@/ui/theme/themed'
import { WinLossStatementPM } from './WinLossStatementPM'

export const WinLossStatementScreen = presenter(WinLossStatementPM, function WinLossStatementScreen({ pm }) {
  // The page title goes over as a translation key, while the other texts are translated here.
  return (
    <AccountPage
      title="header.user_menu.win_loss_statement"
      footer={
        <Button
          icon="download"
          label={Globals.translate('betHistory.export')}
          busy={pm.loading}
          onPress={() => void pm.onExport()}
        />
      }
    >
      <ThemedText style={styles.text}>{Globals.translate('betHistory.exportText')}</ThemedText>
      <Select
        label={Globals.translate('winLossStatement.year')}
        items={pm.years}
        value={pm.selectedYear}
        onChange={pm.setYear}
      />
    </AccountPage>
  )
})

const styles = createStyle({ text: { marginBottom: 16, fontSize: 14, lineHeight: 20 } })
