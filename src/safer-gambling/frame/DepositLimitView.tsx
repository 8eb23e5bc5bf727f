import { observer } from 'mobx-react-lite'
import { TextInputConstants } from '@/base/Constants'
import { openSupportChat } from '@/base/modalSlots'
import { Paragraph, SaveChangesButton } from '@/safer-gambling/parts/sectionParts'
import { presenter } from '@/ui/binding/presenter'
import { TextField } from '@/ui/controls/fields/TextField'
import { Link } from '@/ui/controls/Link'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { SaferGamblingDepositLimitPM } from './DepositLimitPM'
import { Box, InnerPage, ResultLine, WhenLoaded } from './innerParts'

export const SaferGamblingDepositLimitView = presenter(SaferGamblingDepositLimitPM, function DepositLimitView({ pm }) {
  return (
    <WhenLoaded>
      <InnerPage>
        <Paragraph>
          This facility enables you to limit the amount of money that you are able to deposit online into your account
          on either a 24 hour, 7 day and/or 30 day basis.
        </Paragraph>
        <Box heading="Your existing deposit limits are:">
          <ThemedView style={styles.line}>
            <ThemedView style={styles.field} />
            <ThemedText style={[styles.amount, styles.heading]}>Current</ThemedText>
            <ThemedText style={[styles.amount, styles.heading]}>Remaining</ThemedText>
          </ThemedView>
          {pm.limits.map((row) => (
            <LimitLine key={row.key} row={row} pm={pm} />
          ))}
        </Box>
        <ResultLine successText="Deposit Limits updated successfully" />
        <Paragraph bold>Click on the 24/7 chat icon below to increase your deposit limits</Paragraph>
        <SaveChangesButton label="Submit" disabled={!pm.canSubmit} onPress={pm.onSubmit} />
        <ThemedView style={styles.chat}>
          <Link onPress={() => openSupportChat()} style={styles.chatLink}>
            {' 24/7 Chat Support '}
          </Link>
          <ThemedText style={styles.live}>{' LIVE '}</ThemedText>
        </ThemedView>
      </InnerPage>
    </WhenLoaded>
  )
})

const LimitLine = observer(function LimitLine({
  row,
  pm,
}: {
  row: SaferGamblingDepositLimitPM['limits'][number]
  pm: SaferGamblingDepositLimitPM
}) {
  const { key, label, tempValue, current, remaining, pending } = row
  return (
    <>
      <ThemedView style={styles.line}>
        <TextField
          label={label}
          value={tempValue}
          inputMode="decimal"
          returnKeyType={TextInputConstants.returnKeyTypeDone}
          onFocus={() => pm.onChange(key, '')}
          onChangeText={(text) => pm.onChange(key, text)}
          onBlur={() => pm.onBlur(key)}
          style={styles.field}
        />
        <ThemedText style={styles.amount}>{current}</ThemedText>
        <ThemedText style={styles.amount}>{remaining}</ThemedText>
      </ThemedView>
      {pending ? (
        <ThemedView role="group" aria-label={`Pending ${label} limit`} style={styles.pending}>
          <ThemedText style={styles.pendingText}>{pending}</ThemedText>
          <Link disabled={pm.isSaving} onPress={() => void pm.onCancelLimit(key)}>
            Cancel
          </Link>
        </ThemedView>
      ) : null}
    </>
  )
})

const styles = createStyle({
  line: { flexDirection: 'row', alignItems: 'flex-end', gap: 8 },
  field: { flex: 1 },
  amount: { minWidth: 76, fontSize: 14, lineHeight: 48, fontWeight: '600', textAlign: 'right' },
  heading: { marginBottom: -28, fontSize: 12, lineHeight: 16, color: '@light2' },
  pending: { padding: 10, flexDirection: 'row', gap: 12, borderRadius: 6, backgroundColor: '@dark3' },
  pendingText: { flex: 1, fontSize: 12, lineHeight: 16 },
  chat: { minHeight: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 4 },
  chatLink: { textDecorationLine: 'underline' },
  live: { borderRadius: 2, fontSize: 10, lineHeight: 16, fontWeight: '700', backgroundColor: '@lost' },
})
