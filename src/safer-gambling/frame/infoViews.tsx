/*
 * Two fixed pages of information, without a model or state of their own. Both take the GAMSTOP
 * address from the same constant, one directly and the other inside the policy text, so it needs
 * changing in one place.
 */
import { MarkdownText } from '@/cms/widgets/text/MarkdownWidgetView'
import { TextLink } from '@/ui/controls/TextLink'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedEntypoIcon, ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'
import { InnerPage } from './innerParts'
import { gamstopHost, policyText } from './policyText'

/**
 * Uses no InnerPage, so there is no shared padding here and the heading row brings its own margin.
 */
export function SaferGamblingInfoView() {
  return (
    <>
      <ThemedView style={styles.header}>
        <ThemedEntypoIcon name="shield-check" size={24} style={styles.icon} />
        <ThemedText accessibilityRole="header" style={styles.title}>
          Safer Gambling Info
        </ThemedText>
      </ThemedView>
      <MarkdownText data={policyText} />
    </>
  )
}

/**
 * The last part ends without a full stop because the link follows it in the same sentence.
 */
const gamstopText = [
  'If you are considering self-exclusion, you may wish to register with GAMSTOP.',
  'GAMSTOP is a free service that enables you to self-exclude from participating online gambling companies licensed in Great Britain. ',
  'To find out more and sign up with GAMSTOP please visit',
].join('\n\n')

export function GamstopInfoView() {
  return (
    <InnerPage>
      <ThemedImage source="@gamstop_horizontal" accessibilityLabel="GAMSTOP" resizeMode="contain" style={styles.logo} />
      <ThemedText style={styles.text}>
        {gamstopText}{' '}
        <TextLink style={styles.link} to={`https://${gamstopHost}`}>
          {gamstopHost}
        </TextLink>
      </ThemedText>
    </InnerPage>
  )
}

/**
 * The logo has a fixed box of 200 by 64, and resizeMode "contain" fits the picture into it without
 * cropping or stretching.
 */
const styles = createStyle({
  header: { margin: 16, marginBottom: 0, flexDirection: 'row', alignItems: 'center', gap: 8 },
  icon: { color: '@goldText' },
  title: { fontSize: 20, lineHeight: 26, fontWeight: '700' },
  logo: { alignSelf: 'center', width: 200, height: 64, alignItems: 'center' },
  text: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: '@light2' },
  link: { fontWeight: '700', color: '@goldText' },
})
