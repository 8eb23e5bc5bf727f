/*
 * Draws one sport of the grid with its icon, its name and, while it is live, a lozenge in the
 * corner. How the icon looks depends on the features, which can make the icons small or give a
 * single sport a width of its own.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { Blank } from '@/ui/controls/Blank'
import { LiveLozenge } from '@/ui/header/headerKit'
import { getImages } from '@/ui/icons/getImages'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'
import { openSport } from './lists/openSport'

interface SportTile {
  code: string
  isLive: boolean
}

/** A sport's tile in a three-column grid; a press opens its page. */
export const AllSportsItem = observer(function AllSportsItem({ sport: { code, isLive } }: { sport: SportTile }) {
  const name = Globals.translate(`sport.name.${code.toLowerCase()}`)
  // Undefined for a sport without a width of its own. It stands last in the icon's styles, so it
  // wins over the widths before it.
  const width = Globals.Features(`sportMenu.icons.custom.${code}.width`)
  // The label names the live state in words, because a screen reader reads it in place of what is
  // inside the button.
  return (
    <ThemedButton
      accessibilityLabel={isLive ? `${name}, ${Globals.translate('mybets.bet_status.live')}` : name}
      style={styles.tile}
      onPress={() => openSport(code)}
    >
      <ThemedImage
        source={getImages(code, Globals.Features('sportMenu.icons.allSportsIconsDifferent'))}
        style={[
          styles.icon,
          Globals.Features('sportMenu.icons.v2') && styles.smallIcon,
          Globals.Features('sportMenu.icons.customIcon') && code === 'SPECIALS' && styles.specials,
          width !== undefined && { width },
        ]}
      />
      <ThemedText numberOfLines={2} style={styles.label}>
        {name}
      </ThemedText>
      <Blank />
      {isLive && (
        <ThemedView style={styles.lozenge}>
          <LiveLozenge />
        </ThemedView>
      )}
    </ThemedButton>
  )
})

/**
 * Three tiles of 30% leave 10% of the line for their margins. These take 3 × 8 = 24, so three fit
 * side by side from a grid width of 240.
 */
const styles = createStyle({
  tile: { width: '30%', minHeight: 96, margin: 4, paddingVertical: 10, alignItems: 'center', gap: 6 },
  icon: {
    width: '@allSportsImageWidth',
    height: '@allSportsImageHeight',
    resizeMode: 'contain',
    tintColor: '@goldText',
  },
  smallIcon: { width: 32, height: 32, marginVertical: 12 },
  specials: { width: 80 },
  label: { fontSize: 12, lineHeight: 16, fontWeight: '600', textAlign: 'center', color: '@white' },
  lozenge: { position: 'absolute', top: 4, left: 4 },
})
