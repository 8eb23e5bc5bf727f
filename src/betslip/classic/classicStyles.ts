import { createStyle } from '@/ui/theme/resolveStyle'

/** Styles that the rows and boxes of all three layouts share. */
export const classicStyles = createStyle({
  fill: { flex: 1, minWidth: 0 },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6 },
  columns: { flexDirection: 'row', alignItems: 'flex-start', gap: 12 },
  name: { flexShrink: 1, fontSize: 15, lineHeight: 20, fontWeight: '700', color: '@white' },
  market: { fontSize: 12, lineHeight: 17, color: '@white' },
  event: { fontSize: 12, lineHeight: 17, color: '@betslipModalSportsBetItemEventNameText' },
  detail: { fontSize: 12, lineHeight: 17, color: '@light2' },
  odds: { fontSize: 15, lineHeight: 20, fontWeight: '700', color: '@white' },
  struck: { fontWeight: '400', textDecorationLine: 'line-through', color: '@betslipModalSelectionOldOdds' },
  capitalised: { textTransform: 'capitalize' },
  /** The box with the stake, fixed under the list in layout v2. */
  stakeBox: { padding: 12, gap: 8, borderTopWidth: 1, borderTopColor: '@bc1', backgroundColor: '@dark1' },
  headerBar: {
    minHeight: 32,
    paddingHorizontal: 12,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    backgroundColor: '@betslipModalBetItemGroupHeader',
  },
  badge: { width: 24, height: 24 },
})
