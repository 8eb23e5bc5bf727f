import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { betslipPackageColors as colors } from '@/betslip/slip/betslipPackageColors'
import { slipLock } from '@/betslip/slipLock'
import { core, type SelectionNode } from '@/core'
import { isGone } from '@/core/betslip/betslip'
import { legName } from '@/core/betslip/legName'
import { IconButton } from '@/ui/controls/IconButton'
import { createStyle } from '@/ui/theme/resolveStyle'

interface RemoveButtonProps {
  selection: SelectionNode
  /** Rendered on a suspended selection's overlay, and only there while it is suspended. */
  onOverlay?: boolean
}

/** Removes a selection from the slip and all its bets. */
export const RemoveButton = observer(function RemoveButton({ selection, onOverlay = false }: RemoveButtonProps) {
  if (isGone(selection) !== onOverlay) return null
  const lock = slipLock()
  return (
    <IconButton
      icon="close-circle"
      label={Globals.translate('betslip.remove_selection', '', { name: legName(selection) })}
      size={18}
      color={colors.text.primary}
      disabled={lock.disabled}
      onPress={() => core.betslip.remove(selection.id)}
      style={[styles.button, lock.look]}
    />
  )
})

const styles = createStyle({
  // As high as the leg that it removes.
  button: { flexGrow: 1, maxWidth: 44, height: 'auto', minHeight: 44 },
})
