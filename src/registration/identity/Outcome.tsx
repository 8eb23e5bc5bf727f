import type { ReactNode } from 'react'
import { ActivitySpinner } from '@/ui/feedback/ActivitySpinner'
import { LiveRegion } from '@/ui/feedback/LiveRegion'
import { StatusBlock, type StatusBlockProps } from '@/ui/feedback/StatusBlock'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedScrollView, ThemedText, ThemedView } from '@/ui/theme/themed'

/** The status of an identity check, with buttons for the next step. */
export const Outcome = ({
  above,
  children,
  ...status
}: StatusBlockProps & { above?: ReactNode; children: ReactNode }) => (
  <ThemedScrollView contentContainerStyle={content}>
    {above}
    <StatusBlock {...status} style={styles.status} />
    <ThemedView style={styles.buttons}>{children}</ThemedView>
  </ThemedScrollView>
)

export const Wait = ({ title, lines }: { title: string; lines: readonly string[] }) => (
  <LiveRegion says={[title, ...lines].join('. ')} style={styles.wait}>
    <ActivitySpinner style={spinner} />
    <ThemedText style={styles.title}>{title}</ThemedText>
    {lines.map((line) => (
      <ThemedText key={line} style={styles.line}>
        {line}
      </ThemedText>
    ))}
  </LiveRegion>
)

export const outcomeButton = { flex: 1 }

const content = { padding: 16 }
const spinner = { marginBottom: 16 }

const styles = createStyle({
  status: { paddingHorizontal: 0, paddingVertical: 48 },
  buttons: { flexDirection: 'row', gap: 12 },
  wait: { padding: 24, alignItems: 'center', gap: 6 },
  title: { fontSize: 20, lineHeight: 26, fontWeight: '700', textAlign: 'center' },
  line: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: '@light2' },
})
