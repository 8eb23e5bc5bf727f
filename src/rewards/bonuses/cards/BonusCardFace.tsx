/*
 * Draws one bonus as a small gradient card: a faint icon in the corner, a tilted block of texts
 * and an optional line at the bottom. The texts arrive ready to show, so nothing is translated or
 * converted here. The background key in the data selects the icon and colours from one table, and
 * the size key selects the box and a factor from another. That factor scales icon and type
 * together, so a card keeps its proportions in each size.
 */
import type { IconProps } from '@/ui/icons/iconStyle'
import { gradient } from '@/ui/theme/gradient'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import type { BonusCardData, BonusPicture } from './bonusCardData'

/**
 * The Record type demands an entry for each BonusPicture, so a new picture does not compile until
 * it has an icon and colours here.
 */
const pictures: Record<BonusPicture, { icon: IconProps['name']; from: string; to: string }> = {
  freebet: { icon: 'ticket', from: '#0d5aa7', to: '#001c42' },
  freespin: { icon: 'slots', from: '#7d04b9', to: '#1c0636' },
  deposit: { icon: 'coins', from: '#6b5524', to: '#1f1808' },
  'odds-boost': { icon: 'boost', from: '#0f6b3f', to: '#032414' },
  insurance: { icon: 'shield', from: '#0b6470', to: '#02222a' },
  full_insurance: { icon: 'shield-check', from: '#3a45a8', to: '#0d1240' },
  'acca-rescue': { icon: 'retry', from: '#96301c', to: '#2e0b05' },
}

const sizes = {
  normal: { width: 160, height: 105, scale: 1 },
  scrollable: { width: 150, height: 90, scale: 0.9 },
  large: { width: 255, height: 153, scale: 1.5 },
}

interface BonusCardFaceProps {
  bonusData: BonusCardData | undefined
  size: keyof typeof sizes
}

export function BonusCardFace({ bonusData, size }: BonusCardFaceProps) {
  const { width, height, scale } = sizes[size]
  // Without data the box still takes its full size, so neighbouring cards do not move when the
  // data is there.
  if (!bonusData) return <ThemedView style={[styles.card, { width, height }]} />
  const { label, name, expires, cardLabel, background } = bonusData
  const { icon, from, to } = pictures[background]
  // Line height is four points above the font size, before scaling: type(26) on a large card gives
  // 39 and 45.
  const type = (points: number) => ({ fontSize: points * scale, lineHeight: (points + 4) * scale })
  // A label of more than three characters starts at 26 points instead of 32, and may shrink
  // further to stay on one line.
  return (
    <ThemedView style={[styles.card, { width, height }, gradient(`linear-gradient(135deg, ${from}, ${to})`)]}>
      <ThemedEntypoIcon name={icon} size={64 * scale} style={styles.picture} />
      <ThemedView style={styles.texts}>
        <ThemedText
          numberOfLines={1}
          adjustsFontSizeToFit
          style={[styles.text, type(label.length > 3 ? 26 : 32), background !== 'freebet' && styles.label]}
        >
          {label}
        </ThemedText>
        <ThemedText style={[styles.text, type(13)]}>{name}</ThemedText>
        {expires ? <ThemedText style={[styles.text, styles.expires, type(10)]}>{expires}</ThemedText> : null}
      </ThemedView>
      {cardLabel ? <ThemedText style={[styles.text, styles.bottom, type(10)]}>{cardLabel}</ThemedText> : null}
    </ThemedView>
  )
}

const styles = createStyle({
  card: { justifyContent: 'center', borderRadius: 10, overflow: 'hidden', backgroundColor: '@dark1' },
  picture: { position: 'absolute', left: 4, bottom: 4, opacity: 0.25, color: '@white' },
  texts: { paddingHorizontal: 12, paddingBottom: 8, alignItems: 'flex-end', transform: [{ rotate: '-8deg' }] },
  text: { fontWeight: '700', textTransform: 'uppercase', color: '@bonusCardTextColor' },
  label: { color: '@bonusCardFreeSpinColor' },
  expires: { fontWeight: '400' },
  bottom: { position: 'absolute', right: 8, bottom: 4, color: '@bonusCardBottomLabelColor' },
})
