import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { Globals } from '@/base/Globals'
import type { TranslationKey } from '@/brand/translations/TextKey'
import { selfLimitsStore } from '@/safer-gambling/selfLimitsStore'
import { Button } from '@/ui/controls/Button'
import { Card } from '@/ui/layout/Card'
import { CollapsiblePanel } from '@/ui/layout/CollapsiblePanel'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'

interface SectionProps {
  title: TranslationKey
  initiallyActive?: boolean
  children: ReactNode
}

/** A collapsible section of the limit screens. */
export function Section({ title, initiallyActive, children }: SectionProps) {
  const label = Globals.translate<string>(title)
  return (
    <ThemedView role="group" aria-label={label}>
      <Card>
        <CollapsiblePanel
          initiallyActive={initiallyActive}
          renderHeader={(isActive) => <AccountExclusionsAccordionHeader isActive={isActive} label={label} />}
          renderBody={() => <ThemedView style={styles.body}>{children}</ThemedView>}
        />
      </Card>
    </ThemedView>
  )
}

function AccountExclusionsAccordionHeader({ isActive, label }: { isActive: boolean; label: string }) {
  return (
    <ThemedView style={[styles.header, isActive && styles.openHeader]}>
      <ThemedText style={styles.label}>{label}</ThemedText>
      <ThemedEntypoIcon name={isActive ? 'minus' : 'plus'} size={16} style={isActive ? styles.openIcon : styles.icon} />
    </ThemedView>
  )
}

export function Paragraph({ bold, children }: { bold?: boolean; children: ReactNode }) {
  return <ThemedText style={[styles.paragraph, bold && styles.bold]}>{children}</ThemedText>
}

interface SaveChangesButtonProps {
  onPress: () => unknown
  disabled?: boolean
  label?: string
}

/** One save runs at a time, so every save button of a screen waits for it. */
export const SaveChangesButton = observer(function SaveChangesButton(props: SaveChangesButtonProps) {
  const { onPress, disabled, label = Globals.translate('self_exclusion.save.button') } = props
  return (
    <Button
      label={label}
      disabled={disabled}
      busy={selfLimitsStore.saving && !disabled}
      onPress={() => void onPress()}
      style={disabled ? styles.disabledButton : styles.button}
    />
  )
})

const styles = createStyle({
  header: {
    minHeight: 48,
    paddingHorizontal: 12,
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: '@accountExclusionsAccordionHeaderInactiveBackground',
  },
  openHeader: { backgroundColor: '@accountExclusionsAccordionHeaderBackground' },
  label: { flex: 1, fontSize: 14, lineHeight: 18, fontWeight: '700' },
  icon: { color: '@accountExclusionsAccordionHeaderChevron' },
  openIcon: { color: '@accountExclusionsAccordionHeaderActiveChevron' },
  body: { padding: 12, gap: 12 },
  paragraph: { fontSize: 14, lineHeight: 20, color: '@light2' },
  bold: { fontWeight: '700', color: '@white' },
  button: { backgroundColor: '@saveChangesButtonBackground' },
  disabledButton: { backgroundColor: '@formDisabledButtonBackground' },
})
