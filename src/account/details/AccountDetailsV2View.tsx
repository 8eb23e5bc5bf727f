import { Globals } from '@/base/Globals'
import { presenter } from '@/ui/binding/presenter'
import { Button } from '@/ui/controls/Button'
import { LoadState } from '@/ui/feedback/LoadState'
import { AccountPage } from '@/ui/layout/AccountPage'
import { Card } from '@/ui/layout/Card'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { AccountDetailsV2PM } from './AccountDetailsV2PM'

export const AccountDetailsV2View = presenter(AccountDetailsV2PM, function AccountDetailsV2View({ pm }) {
  return (
    <AccountPage kind="cards" title="header.overview.account_details">
      <Button
        kind="second"
        label={Globals.translate('details.list.update_password')}
        onPress={() => Globals.navigate('CHANGE_PASSWORD')}
        style={styles.password}
      />
      <LoadState of={pm.record} errorTitle={Globals.translate('details.not_loaded')}>
        {() => (
          <Card>
            {pm.accountDetails.map(({ label, value, mark }, place) => (
              <ThemedView key={label} style={[styles.row, place > 0 && styles.line]}>
                <ThemedView style={styles.texts}>
                  <ThemedText style={styles.label}>{label}</ThemedText>
                  <ThemedText selectable style={styles.value}>
                    {value}
                  </ThemedText>
                </ThemedView>
                {mark === 'verify' ? (
                  <Button
                    kind="second"
                    label={Globals.translate('details.list.verify')}
                    busy={pm.isSendingLink}
                    onPress={() => void pm.verifyEmail()}
                    style={styles.verify}
                  />
                ) : (
                  mark && (
                    <ThemedEntypoIcon
                      name={mark === 'valid' ? 'check' : 'close'}
                      size={20}
                      accessibilityLabel={Globals.translate(`details.list.${mark}`)}
                      style={styles[mark]}
                    />
                  )
                )}
              </ThemedView>
            ))}
          </Card>
        )}
      </LoadState>
    </AccountPage>
  )
})

const styles = createStyle({
  row: { paddingHorizontal: 12, paddingVertical: 8, flexDirection: 'row', alignItems: 'center', gap: 8 },
  line: { borderTopWidth: 1, borderTopColor: '@dark4' },
  texts: { flex: 1 },
  label: { fontSize: 12, lineHeight: 16, fontWeight: '600' },
  value: { fontSize: 14, lineHeight: 20, color: '@light2' },
  valid: { color: '@up' },
  invalid: { color: '@down' },
  verify: { minHeight: 44, width: 80 },
  password: { marginHorizontal: 8, marginBottom: 8 },
})
