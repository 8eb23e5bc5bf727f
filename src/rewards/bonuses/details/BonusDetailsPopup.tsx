/*
 * Shows the rules of one bonus in a modal that slides in: the card handed over by the caller, a
 * title, the grid of cells and a link to the terms. The model arrives as pm and supplies the
 * title, the rows and the flag for the terms, while closing goes straight to the caller's onClose.
 * The terms open in a second modal inside the first, and a single toggle both opens and closes it.
 */
import { Globals } from '@/base/Globals'
import { conditionsUrlOf } from '@/rewards/bonuses/bonusInput'
import { OfferTermsModal } from '@/rewards/bonuses/OfferTermsModal'
import { presenter } from '@/ui/binding/presenter'
import { CloseButton } from '@/ui/controls/IconButton'
import { Link } from '@/ui/controls/Link'
import { ModalLayer } from '@/ui/overlays/ModalLayer'
import { useModalInsets } from '@/ui/overlays/useModalInsets'
import { gradient } from '@/ui/theme/gradient'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedScrollView, ThemedText, ThemedView } from '@/ui/theme/themed'
import { BonusDetailsModel, type BonusDetailsProps, type Cell } from './BonusDetailsModel'

const looks = {
  casino: { background: 'linear-gradient(#7d04b9, #02152f)', borderColor: '#a605e7' },
  sports: { background: 'linear-gradient(rgba(0, 60, 119, 0.94), #001c42)', borderColor: '#0076e8' },
} as const

/** An offer's rules, over the whole screen. */
export const BonusDetailsPopup = presenter<BonusDetailsProps, BonusDetailsModel>(
  BonusDetailsModel,
  function BonusDetailsPopup({ pm, data, child, onClose }) {
    // The insets become padding of the scrolled content, not of the view around it, so the
    // gradient reaches the screen edges and only the content keeps clear of them.
    const { top, bottom } = useModalInsets()
    const { background, borderColor } = looks[pm.isCasino ? 'casino' : 'sports']
    // The layer is visible for as long as it is mounted, so the owner has to remove this component
    // when onClose is called. In the grid, the column index doubles as the width of the left
    // border: column 0 gets none and column 1 gets 1, which draws one divider between two cells. A
    // third column would get a border of 2.
    return (
      <ModalLayer visible animationType="slide" backdrop="black" accessibilityLabel={pm.title} onRequestClose={onClose}>
        <ThemedView style={[styles.fill, gradient(background)]}>
          <ThemedScrollView
            showsVerticalScrollIndicator={false}
            contentContainerStyle={{ paddingTop: top, paddingBottom: bottom + 24 }}
          >
            <CloseButton style={styles.close} onPress={onClose} />
            <ThemedView style={styles.card}>{child}</ThemedView>
            <ThemedText accessibilityRole="header" style={styles.title}>
              {pm.title}
            </ThemedText>
            {pm.fields.map((cells, row) => (
              <ThemedView key={row} style={styles.row}>
                {cells.map((cell, column) => (
                  <GridCell key={column} {...cell} edge={{ borderColor, borderLeftWidth: column }} />
                ))}
              </ThemedView>
            ))}
            <ThemedView style={styles.terms}>
              <Link onPress={pm.toggleTerms}>See Offer T&Cs</Link>
            </ThemedView>
          </ThemedScrollView>
        </ThemedView>
        <OfferTermsModal
          showTerms={pm.showTerms}
          onClose={pm.toggleTerms}
          route={conditionsUrlOf(data)}
          header={Globals.translate('bonus.terms.header')}
        />
      </ModalLayer>
    )
  },
)

/**
 * Cells of a row share its width equally. Each text is an element of its own, so the parts of an
 * expiry stand next to each other in the box.
 */
function GridCell({ title, data, edge }: Cell & { edge: { borderColor: string; borderLeftWidth: number } }) {
  return (
    <ThemedView style={styles.fill}>
      <ThemedText style={styles.cellTitle}>{title}</ThemedText>
      <ThemedView style={[styles.box, edge]}>
        {data.map((text, index) => (
          <ThemedText key={index} style={styles.value}>
            {text}
          </ThemedText>
        ))}
      </ThemedView>
    </ThemedView>
  )
}

/**
 * The box grows to fill its cell, so two boxes in a row end at the same height when one holds more
 * lines. It draws the top and bottom borders itself, and the left one comes from edge.
 */
const styles = createStyle({
  fill: { flex: 1 },
  close: { alignSelf: 'flex-end', width: 48, height: 48 },
  card: { alignSelf: 'center', borderRadius: 11, borderWidth: 1, borderColor: 'rgba(255, 255, 255, 0.3)' },
  title: { margin: 16, marginBottom: 4, fontSize: 24, lineHeight: 30, fontWeight: '700', textAlign: 'center' },
  row: { flexDirection: 'row' },
  cellTitle: { marginTop: 12, marginBottom: 6, fontSize: 12, lineHeight: 16, textAlign: 'center' },
  box: {
    flexGrow: 1,
    minHeight: 75,
    padding: 8,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    borderTopWidth: 1,
    borderBottomWidth: 1,
  },
  value: { flexShrink: 1, fontSize: 18, lineHeight: 22, fontWeight: '700', textAlign: 'center' },
  terms: { marginTop: 24 },
})
