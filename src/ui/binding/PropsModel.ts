import { action, makeObservable, observableRef } from 'mobx'

/** A presentation model whose getters follow its view's props. */
export class PropsModel<Props extends object> {
  constructor(public props: Props) {
    makeObservable(this, { props: observableRef, update: action })
  }

  update(props: Props): void {
    this.props = props
  }
}
