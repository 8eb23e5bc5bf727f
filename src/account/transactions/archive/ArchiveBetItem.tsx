/*
 * Shows one bet of the old platform as a card: its legs, then the bet as a whole with stake and
 * returns, then a button that opens further details. The fields are unchecked, so each value goes
 * through a reader or a text function before it is drawn.
 */
import { useState } from 'react'
import { dateTimeText } from '@/account/shared/dates'
import { LabelledValue } from '@/account/shared/LabelledValue'
import { Globals } from '@/base/Globals'
import { entriesOf, read } from '@/core/wire/readers'
import { Card } from '@/ui/layout/Card'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import type { OldRecord } from './archiveStore'
import { moneyText, plainText } from './oldRecordTexts'

/**
 * A missing team is filtered out before the names are joined, so 'A' without an opponent reads "A"
 * and not "A vs ". An absent stake gives an empty value, whereas a stake of 0 is written as an
 * amount.
 */
export function ArchiveBetItem({ bet }: { bet: OldRecord['fields'] }) {
  // This state belongs to the mounted card and not to the bet. A list that reuses cards must give
  // each bet its own key, as ArchiveTransactionsScreen does, or the details would stay open for
  // the next bet.
  const [isOpen, setIsOpen] = useState(false)
  return (
    <Card>
      {entriesOf(bet.betParts, read.record).map((part, position) => (
        <ThemedView key={position} style={styles.leg}>
          <Heading name={part.oddName} price={part.price} />
          <ThemedText style={styles.detail}>{plainText(part.marketName)}</ThemedText>
          <ThemedText style={styles.detail}>
            {[part.team1Name, part.team2Name].map(plainText).filter(Boolean).join(' vs ')}
          </ThemedText>
          <ThemedText style={styles.status}>{plainText(part.settlementStatus)}</ThemedText>
        </ThemedView>
      ))}
      <ThemedView style={styles.footer}>
        <Heading name={bet.betType} price={bet.price} />
        <LabelledValue label={Globals.translate('transactions.archive.stake')} value={moneyText(bet.totalStake)} />
        <LabelledValue
          label={Globals.translate('transactions.archive.returns')}
          value={moneyText(bet.winOrLoseAmount)}
        />
      </ThemedView>
      <ThemedButton aria-expanded={isOpen} onPress={() => setIsOpen(!isOpen)} style={styles.toggle}>
        <ThemedText style={styles.link}>{Globals.translate('transactions.archive.details')}</ThemedText>
        <ThemedEntypoIcon name={isOpen ? 'chevron-up' : 'chevron-down'} size={16} style={styles.link} />
      </ThemedButton>
      {isOpen && (
        <ThemedView style={styles.details}>
          <LabelledValue
            label={Globals.translate('transactions.archive.placed')}
            value={dateTimeText(bet.placedTime)}
          />
          <LabelledValue label={Globals.translate('transactions.archive.bet_id')} value={plainText(bet.id)} />
        </ThemedView>
      )}
    </Card>
  )
}

/**
 * Serves a leg and the whole bet alike. The price is written as it arrived and not as money, and
 * anything other than a string or a number becomes an empty text.
 */
function Heading({ name, price }: { name: unknown; price: unknown }) {
  return (
    <ThemedView style={styles.heading}>
      <ThemedText style={[styles.strong, styles.name]}>{plainText(name)}</ThemedText>
      <ThemedText style={styles.strong}>{plainText(price)}</ThemedText>
    </ThemedView>
  )
}

/**
 * The name takes the free width, which pushes the price to the right edge.
 */
const styles = createStyle({
  leg: { padding: 12, borderBottomWidth: 1, borderBottomColor: '@dark4' },
  heading: { flexDirection: 'row', gap: 8 },
  name: { flex: 1 },
  strong: { fontSize: 14, lineHeight: 20, fontWeight: '700' },
  detail: { fontSize: 12, lineHeight: 16, color: '@light2' },
  status: { marginTop: 4, fontSize: 12, lineHeight: 16, fontWeight: '600' },
  footer: { paddingHorizontal: 12, paddingVertical: 8, backgroundColor: '@dark3' },
  toggle: { height: 44, paddingHorizontal: 12, flexDirection: 'row', alignItems: 'center', gap: 4 },
  link: { fontSize: 14, fontWeight: '600', color: '@goldText' },
  details: { paddingHorizontal: 12, paddingBottom: 8 },
})
