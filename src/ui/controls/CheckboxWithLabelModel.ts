import { action } from 'mobx'
import { PropsModel } from '@/ui/binding/PropsModel'

interface CheckboxWithLabelProps {
  /** Controlled: the checkbox keeps no state. */
  check: boolean
  onPress: () => void
  label: string
  /** Smaller text under the label. */
  additionalText?: string
  lightText?: boolean
  /** The betslip's compact variant. */
  showClearBetslip?: boolean
  /** Aligns the box with the first line of a multi-line label. */
  checkboxAlignTop?: boolean
}

export class CheckboxWithLabelModel extends PropsModel<CheckboxWithLabelProps> {
  onPress = action((): void => this.props.onPress())
}
