import { makeAutoObservable, observableRef } from 'mobx'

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

export class CheckboxWithLabelModel {
  constructor(public props: CheckboxWithLabelProps) {
    makeAutoObservable(this, { props: observableRef }, { autoBind: true })
  }

  update(props: CheckboxWithLabelProps): void {
    this.props = props
  }

  onPress(): void {
    this.props.onPress()
  }
}
