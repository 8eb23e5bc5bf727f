/*
 * Draws a round badge with a team's initials, in a colour derived from its name. The styles are
 * built once for each pair of colour and size and kept in a map that all badges share.
 */
import { memo } from 'react'
import { Text, View, type TextStyle, type ViewStyle } from 'react-native'
import { textStyle, viewStyle } from '@/sports/price/stateStyles'
import { badgeColorOf, initialsOf } from './teamInitials'

interface Look {
  badge: ViewStyle
  text: TextStyle
}

/**
 * Never emptied; it stays small as long as few sizes are in use, since there are only twelve
 * colours.
 */
const looks = new Map<string, Look>()

function lookOf(color: string, size: number): Look {
  const key = `${color}${size}`
  let look = looks.get(key)
  if (!look) {
    // At the default size of 22 this is 9.02, rounded to 9, with a line height of 13.
    const font = Math.round(size * 0.41)
    look = {
      badge: viewStyle({
        width: size,
        height: size,
        flexShrink: 0,
        alignItems: 'center',
        justifyContent: 'center',
        borderRadius: size / 2,
        backgroundColor: color,
      }),
      text: textStyle({ fontSize: font, lineHeight: font + 4, fontWeight: '700', color: '#ffffff' }),
    }
    looks.set(key, look)
  }
  return look
}

/** Fallback for a team without an image: its initials on its own colour. The name is shown next to it. */
export const TeamBadge = memo(function TeamBadge({ name, size = 22 }: { name: string; size?: number }) {
  const look = lookOf(badgeColorOf(name), size)
  return (
    <View aria-hidden style={look.badge}>
      <Text allowFontScaling={false} style={look.text}>
        {initialsOf(name)}
      </Text>
    </View>
  )
})
