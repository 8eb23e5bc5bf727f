/*
 * Lays out a bottom sheet over the shaded app, with an optional heading, a scrolling list of
 * choices and a cancel row. It keeps no state: the caller owns `visible` and has to clear it in
 * `onClose`, which a choice, the cancel row, a press on the dimmed area, the back key and a
 * followed link all reach. A choice is reported by its index in the list that was passed in.
 */
import { ScrollView, Text, View } from 'react-native'
import { Globals } from '@/base/Globals'
import { Touchable } from '@/ui/controls/Touchable'
import { Icon } from '@/ui/icons/Icon'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'
import { createStyle } from '@/ui/theme/resolveStyle'
import { themed } from '@/ui/theme/themedComponent'
import { ModalLayer } from './ModalLayer'

const Box = themed(View)
const Label = themed(Text)
const Row = themed(Touchable)

export interface Choice {
  label: string
  /**
   * A disabled choice stays in the list, dimmed, so the indexes of the others don't shift.
   */
  disabled?: boolean
}

interface ChoiceSheetProps {
  visible: boolean
  title?: string
  choices: readonly Choice[]
  /** Index of the selected choice. A menu has none. */
  chosen?: number
  onChoose: (index: number) => void
  onClose: () => void
}

/** A bottom sheet with a list of choices. */
export function ChoiceSheet({ visible, title, choices, chosen, onChoose, onClose }: ChoiceSheetProps) {
  // `chosen` decides what the rows are. With 1 of three choices they are radio buttons, and the
  // second is checked and ticked. With undefined they are menu items, and no index equals it, so
  // no tick appears. An index of 0 works too, as it is compared and not tested for truth.
  return (
    <ModalLayer
      visible={visible}
      backdrop="shade"
      animationType="none"
      accessibilityLabel={title}
      onRequestClose={onClose}
    >
      <Box style={styles.sheet}>
        {title ? (
          <Label accessibilityRole="header" style={styles.title}>
            {title}
          </Label>
        ) : null}
        <ScrollView role="group">
          {choices.map((choice, index) => (
            <Row
              key={index}
              accessibilityRole={chosen === undefined ? 'menuitem' : 'radio'}
              accessibilityState={{ checked: index === chosen, disabled: choice.disabled }}
              aria-checked={chosen === undefined ? undefined : index === chosen}
              disabled={choice.disabled}
              onPress={() => {
                // Closing comes first, so that a handler that opens this sheet again, or another
                // modal, has the last word.
                onClose()
                onChoose(index)
              }}
              style={styles.row}
            >
              <Label style={[styles.label, choice.disabled && styles.disabled]}>{choice.label}</Label>
              {index === chosen && <Icon name="check" size={20} color={desiredSkinTheme.bc1} />}
            </Row>
          ))}
        </ScrollView>
        <Row onPress={onClose} style={[styles.row, styles.cancel]}>
          <Label style={styles.cancelText}>{Globals.translate('popup.cancel', 'Cancel')}</Label>
        </Row>
      </Box>
    </ModalLayer>
  )
}

/**
 * The automatic top margin pushes the sheet to the bottom edge. The height limit leaves part of
 * the dimmed area free to press, and a longer list scrolls.
 */
const styles = createStyle({
  sheet: {
    maxHeight: '70%',
    marginTop: 'auto',
    paddingTop: 8,
    paddingBottom: 24,
    borderTopLeftRadius: 12,
    borderTopRightRadius: 12,
    backgroundColor: '@dark1',
  },
  title: { padding: 12, fontSize: 14, fontWeight: '700', textAlign: 'center', color: '@light2' },
  row: { minHeight: 48, paddingHorizontal: 20, flexDirection: 'row', alignItems: 'center' },
  label: { flex: 1, fontSize: 16, lineHeight: 22, color: '@formSelectionItemText' },
  cancel: { justifyContent: 'center' },
  cancelText: { fontSize: 16, fontWeight: '600', color: '@formSelectionButtonCancel' },
  disabled: { color: '@light3', opacity: 0.6 },
})
