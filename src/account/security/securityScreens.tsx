import { Globals } from '@/base/Globals'
import { SwitchRow } from '@/forms/fields/SwitchRow'
import { presenter } from '@/ui/binding/presenter'
import { Button } from '@/ui/controls/Button'
import { LoadState } from '@/ui/feedback/LoadState'
import { AccountPage } from '@/ui/layout/AccountPage'
import { createStyle } from '@/ui/theme/resolveStyle'
import { AccountSecurityModel, type AccountSecurityProps } from './AccountSecurityModel'

const labels = {
  strongAuthenticationEnabled: 'header.overview.account_security.strong_authentication',
  twoFactorAuthEnabled: 'authentication.checkbox.label',
} as const

const Protections = presenter<AccountSecurityProps, AccountSecurityModel>(
  AccountSecurityModel,
  function Protections({ pm, protections, title }) {
    const shown = protections.filter(
      (name) => name !== 'strongAuthenticationEnabled' || Globals.Features('account.displayStrongAuthentication'),
    )
    return (
      <AccountPage title={title}>
        <LoadState of={pm.account} errorTitle={Globals.translate('settings.not_loaded')}>
          {() => (
            <>
              {shown.map((name) => (
                <SwitchRow
                  key={name}
                  item={{
                    label: Globals.translate(labels[name]),
                    value: pm.isOn(name),
                    disabled: pm.loading,
                    onValueChange: (isOn) => pm.choose(name, isOn),
                  }}
                />
              ))}
              <Button
                label={Globals.translate('account.my_details.save_update')}
                disabled={!pm.changes.length}
                busy={pm.loading}
                onPress={() => void pm.save()}
                style={styles.save}
              />
            </>
          )}
        </LoadState>
      </AccountPage>
    )
  },
)

export const AuthenticationScreen = () => (
  <Protections title="header.overview.authentication" protections={['twoFactorAuthEnabled']} />
)

export const AccountSecurityScreen = () => (
  <Protections
    title="header.overview.account_security"
    protections={['strongAuthenticationEnabled', 'twoFactorAuthEnabled']}
  />
)

const styles = createStyle({ save: { marginTop: 16 } })
