import { createStyle } from '@/ui/theme/resolveStyle'

export const paymentStyles = createStyle({
  form: { padding: 16, paddingBottom: 32, gap: 16 },
  group: { gap: 8 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  fill: { flex: 1 },
  heading: { fontSize: 14, lineHeight: 20, fontWeight: '600', color: '@white' },
  text: { fontSize: 14, lineHeight: 20, color: '@paymentsSubtitleText' },
  note: { fontSize: 12, lineHeight: 16, color: '@light2' },
  bold: { fontWeight: '700', color: '@white' },
  centered: { textAlign: 'center' },
  error: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: '@paymentsErrorText' },
  noCard: { color: '@noSavedCardsErrorColor' },
  card: { padding: 12, gap: 8, borderRadius: 6, backgroundColor: '@paymentsSubtitleBackground' },
})
