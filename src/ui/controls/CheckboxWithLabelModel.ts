import { makeAutoObservable, observableRef } from 'mobx'

export interface CheckboxWithLabelProps {
  /** The caller's value: the box keeps none of its own. */
  check: boolean
  onPress: () => void
  label: string
  /** Stands smaller under the label. */
  additionalText?: string
  lightText?: boolean
  /** The betslip's narrow form. */
  showClearBetslip?: boolean
  /** Beside a label of several lines, the box stands at its first. */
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
