import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import { BonusCard } from './BonusCard'
import { toEntitlement, type BonusInput } from './bonusInput'

interface BonusCardListProps {
  bonusData: readonly BonusInput[]
  /** The narrower cards, for a sideways strip. */
  scrollable?: boolean
  onClose?: () => void
}

export function BonusCardList({ bonusData, ...card }: BonusCardListProps) {
  return (
    <ThemedView style={styles.list}>
      {bonusData.map((input, index) => (
        <BonusCard key={`${toEntitlement(input).bonus.id}-${index}`} bonusData={input} {...card} />
      ))}
    </ThemedView>
  )
}

const styles = createStyle({
  list: { paddingHorizontal: 8, flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 8 },
})
