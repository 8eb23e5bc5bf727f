import { presenter } from '@/ui/binding/presenter'
import { useIsNarrow } from '@/ui/layout/useIsNarrow'
import { ThemedButton } from '@/ui/theme/themed'
import { toEntitlement } from './bonusInput'
import { BonusCardFace } from './cards/BonusCardFace'
import { BonusCardModel } from './cards/BonusCardModel'
import { BonusDetailsPopup } from './details/BonusDetailsPopup'

/** A bonus as a picture card that opens its details. */
export const BonusCard = presenter(BonusCardModel, function BonusCard({ pm, bonusData, scrollable }) {
  const card = pm.bonusCardData
  const isSmall = useIsNarrow() || scrollable
  return (
    <>
      <ThemedButton accessibilityLabel={card ? undefined : toEntitlement(bonusData).bonus.name} onPress={pm.openPopup}>
        <BonusCardFace bonusData={card} size={isSmall ? 'scrollable' : 'normal'} />
      </ThemedButton>
      {pm.showPopup && (
        <BonusDetailsPopup
          data={bonusData}
          child={<BonusCardFace bonusData={card} size="large" />}
          onClose={pm.closePopup}
        />
      )}
    </>
  )
})
