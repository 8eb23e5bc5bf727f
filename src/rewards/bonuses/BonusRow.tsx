import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import type { Entitlement } from '@/betslip/bonuses/Entitlement'
import { promotionsStore } from '@/betslip/bonuses/promotionsStore'
import { formatMoney } from '@/core/money'
import { Button } from '@/ui/controls/Button'
import { Card } from '@/ui/layout/Card'
import { CollapsiblePanel } from '@/ui/layout/CollapsiblePanel'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { BonusDetailsSummary } from './BonusDetailsSummary'
import { PercentBar } from './BonusProgressBar'
import { rowDetails, titleText } from './MyBonusesModel'

interface BonusRowProps {
  entitlement: Entitlement
  isWagered: boolean
  onCancel: (code: string) => void
}

export const BonusRow = observer(function BonusRow({ entitlement, isWagered, onCancel }: BonusRowProps) {
  const { bonusCode } = entitlement.bonus
  return (
    <Card>
      <CollapsiblePanel
        renderHeader={(isActive) => (
          <ThemedView style={styles.header}>
            <ThemedView style={styles.titleLine}>
              <ThemedText style={styles.title}>{titleText(entitlement)}</ThemedText>
              <ThemedEntypoIcon
                name={isActive ? 'minus' : 'plus'}
                size={14}
                style={isActive ? styles.openIcon : styles.closedIcon}
              />
            </ThemedView>
            <ThemedView style={styles.details}>
              {rowDetails(entitlement).map(([label, value]) => (
                <Detail key={label} label={label} value={value} />
              ))}
            </ThemedView>
          </ThemedView>
        )}
        renderBody={() => (
          <ThemedView style={styles.body}>
            <BonusDetailsSummary entitlement={entitlement} />
          </ThemedView>
        )}
      />
      {/* Outside the header, which is a button itself. */}
      {isWagered && (
        <ThemedView style={styles.wagering}>
          <BonusWageringBar entitlement={entitlement} />
          {/* The request names the bonus by its code. */}
          {bonusCode ? (
            <Button
              label={Globals.translate('forms.cancel')}
              kind="quiet"
              busy={promotionsStore.cancelling.isRunning}
              onPress={() => onCancel(bonusCode)}
              style={styles.cancel}
            />
          ) : null}
        </ThemedView>
      )}
    </Card>
  )
})

/** The server's `qualifyingStake` is what is still to be wagered. */
function BonusWageringBar({ entitlement: { data } }: { entitlement: Entitlement }) {
  const { initialQualifyingStake, qualifyingStake = 0, qualifyingStakeMetPercentage: percent } = data
  const label = Globals.translate('bonus_transaction.row.bonus_funds_wagered')
  return (
    <>
      {initialQualifyingStake !== undefined && (
        <Detail
          label={`${label.toUpperCase()}:`}
          value={formatMoney(initialQualifyingStake - qualifyingStake, { spaced: true })}
        />
      )}
      {percent !== undefined && <PercentBar percent={percent} label={label} />}
    </>
  )
}

function Detail({ label, value }: { label: string; value: string }) {
  return (
    <ThemedText style={styles.key}>
      {label} <ThemedText style={styles.value}>{value}</ThemedText>
    </ThemedText>
  )
}

const styles = createStyle({
  header: { padding: 12, gap: 6, backgroundColor: '@accountPromotionsHeaderContainerBackground' },
  titleLine: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  title: { flex: 1, fontSize: 14, lineHeight: 18, fontWeight: '700' },
  closedIcon: { color: '@accountPromotionsHeaderChevron' },
  openIcon: { color: '@accountPromotionsHeaderChevronActive' },
  details: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 12, rowGap: 2 },
  key: { fontSize: 12, lineHeight: 16, color: '@light2' },
  value: { fontWeight: '600', color: '@white' },
  body: { padding: 12, backgroundColor: '@accountPromotionsBodyBackground' },
  wagering: { padding: 12, gap: 8 },
  cancel: { alignSelf: 'flex-end', minWidth: 110, minHeight: 44 },
})
