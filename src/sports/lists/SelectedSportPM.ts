import { makeAutoObservable } from 'mobx'

export interface SelectableSport {
  id: string
  code: string
  name: string
}

export interface SportSelectorProps {
  /** "v1" icons of the sports in play, "v2" buttons, anything else links. */
  type?: string | undefined
  sports?: readonly SelectableSport[] | undefined
  activeSport?: string | undefined
  /** Without a code: all sports. */
  onSportChange?: ((code?: string) => void) | undefined
}

/** The selected sport of a sport selector. */
export class SelectedSportPM {
  selectedSport: string

  constructor(public props: SportSelectorProps) {
    this.selectedSport = props.activeSport ?? ''
    makeAutoObservable(this, { props: false }, { autoBind: true })
  }

  /** Falls back to the first sport when the selected one is not in the list. No sport at all is a choice too. */
  update(props: SportSelectorProps): void {
    this.props = props
    const code = (props.activeSport ?? '').toUpperCase()
    if (code === this.selectedSport) return
    this.selectedSport = code
    const { sports = [] } = props
    const [first] = sports
    if (code && first && !sports.some((sport) => sport.code.toUpperCase() === code))
      props.onSportChange?.(first.code.toUpperCase())
  }

  onClick(code?: string): void {
    this.props.onSportChange?.(code)
  }
}
