/*
 * Shows how strong a password is, as text and as a bar. Each render scores the password once, and
 * both the text and the bar follow from that number. The negative scores for a disallowed length
 * have texts of their own but leave the bar empty.
 */
import { Globals } from '@/base/Globals'
import { LiveRegion } from '@/ui/feedback/LiveRegion'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'
import { gradient } from '@/ui/theme/gradient'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import type { ThemedStyle } from '@/ui/theme/themedStyle'
import { calculateScore, scoreText } from './passwordStrength'

export function PasswordStrengthMeter({ password }: { password: string }) {
  const score = calculateScore(password)
  const texts = [`${Globals.translate('password.strength')}:`, scoreText(score)]
  // While the password is empty, the live region gets an empty string to say, though the rating is
  // still drawn.
  return (
    <LiveRegion says={password && texts.join(' ')} style={styles.meter}>
      <ThemedView style={styles.texts}>
        {texts.map((text) => (
          <ThemedText key={text} style={styles.text}>
            {text}
          </ThemedText>
        ))}
      </ThemedView>
      <ThemedView style={styles.bar}>
        <ThemedView style={[styles.fill, filling(Math.max(0, score))]} />
      </ThemedView>
    </LiveRegion>
  )
}

/** One colour, or from red to green with the score, fading into the rest of the bar. */
function filling(score: number): ThemedStyle {
  // With this feature the width alone shows the score, in one fixed colour.
  if (Globals.Features('password.strength'))
    return { width: `${score}%`, backgroundColor: desiredSkinTheme.passwordStrengthMeter }
  // Also covers the negative scores, which the caller has raised to 0. The bar's own background
  // shows instead.
  if (!score) return {}
  // A score of 20 gives rgb(235, 120, 0) and 100 gives rgb(155, 200, 0).
  const color = `rgb(${255 - score}, ${100 + score}, 0)`
  // The colour is solid up to the score's position and only then blends into the bar's colour.
  const image = gradient(`linear-gradient(to right, ${color} ${score}%, ${desiredSkinTheme.dark4} 100%)`)
  return { width: '100%', ...image }
}

const styles = createStyle({
  meter: { marginTop: 8 },
  texts: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    marginBottom: 4,
    backgroundColor: '@passwordStrengthMeterTextBg',
  },
  text: { fontSize: 12, lineHeight: 16, color: '@passwordStrengthMeterText' },
  bar: { height: 5, borderRadius: 2, overflow: 'hidden', backgroundColor: '@dark4' },
  fill: { height: 5 },
})
