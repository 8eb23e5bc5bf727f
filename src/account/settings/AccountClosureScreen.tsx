import { Select } from '@/account/shared/Select'
import { Globals } from '@/base/Globals'
import { presenter } from '@/ui/binding/presenter'
import { Button } from '@/ui/controls/Button'
import { FieldError, TextField } from '@/ui/controls/fields/TextField'
import { AccountPage } from '@/ui/layout/AccountPage'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { AccountClosurePM, REASONS } from './AccountClosurePM'

export const AccountClosureScreen = presenter(AccountClosurePM, function AccountClosureScreen({ pm }) {
  return (
    <AccountPage title="account.closure.title">
      <ThemedView style={styles.form}>
        <ThemedText style={styles.text}>{Globals.translate('account.closure.label')}</ThemedText>
        <Select
          label={Globals.translate('account.closure.reason')}
          placeholder={Globals.translate('account.closure.select')}
          items={pm.pickerItems}
          value={pm.closureReason}
          onChange={pm.setClosureReason}
        />
        {pm.closureReason === REASONS.OTHER && (
          <TextField
            multiline
            placeholder={Globals.translate('account.closure.more')}
            returnKeyType="done"
            submitBehavior="blurAndSubmit"
            value={pm.additionalReason}
            onChangeText={pm.setAdditionalReason}
            frameStyle={() => styles.tallFrame}
            inputStyle={styles.tallInput}
          />
        )}
        <ThemedText style={[styles.text, styles.warning]}>{Globals.translate('account.closure.warning')}</ThemedText>
        {pm.errMsg ? <FieldError text={pm.errMsg} /> : null}
        <Button label={Globals.translate('forms.continue')} busy={pm.isSending} onPress={pm.onSubmit} />
      </ThemedView>
    </AccountPage>
  )
})

const styles = createStyle({
  form: { gap: 16 },
  text: { fontSize: 14, lineHeight: 20, textAlign: 'center' },
  warning: { fontWeight: '600' },
  tallFrame: { height: 96 },
  tallInput: { paddingVertical: 12, textAlignVertical: 'top' },
})
