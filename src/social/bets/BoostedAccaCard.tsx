import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { cmsModalStore } from '@/cms/pages/cmsModalStore'
import { boostedValue } from '@/core/bets/comboBoost'
import { formatMoney } from '@/core/money'
import type { ComboBoost } from '@/core/social/SocialBet'
import { socialStyles } from '@/social/socialStyles'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'

interface BoostedAccaCardProps {
  comboBoost: ComboBoost
  profile: { alias: string | undefined }
}

const onClickTC = () => cmsModalStore.toggleCMSModal('/bonus-terms')

/** The band that invites others to join a boosted bet. */
export const BoostedAccaCard = observer(function BoostedAccaCard({ comboBoost, profile }: BoostedAccaCardProps) {
  const stake = formatMoney(comboBoost.minumumStakeAmount ?? 0, { trimCents: true })
  return (
    <ThemedView style={[socialStyles.row, styles.band]}>
      <ThemedView style={socialStyles.grow}>
        <ThemedText style={socialStyles.bold}>
          {Globals.translate('social.boost.join', '', { alias: profile.alias })}
        </ThemedText>
        <ThemedText style={styles.offer}>
          {Globals.translate('social.boost.offer', '', { value: boostedValue(comboBoost), stake })}
        </ThemedText>
      </ThemedView>
      <ThemedButton accessibilityRole="link" onPress={onClickTC} style={styles.terms}>
        <ThemedImage source="@spinwheel_odds_boost" style={styles.image} />
        <ThemedText style={socialStyles.link}>{Globals.translate('social.boost.terms')}</ThemedText>
      </ThemedButton>
    </ThemedView>
  )
})

const styles = createStyle({
  band: { paddingHorizontal: 12, paddingVertical: 8, backgroundColor: '@dark5' },
  offer: { fontSize: 12, lineHeight: 16 },
  terms: { minHeight: 44, marginRight: -4, paddingHorizontal: 4, alignItems: 'center' },
  image: { width: 28, height: 28 },
})
