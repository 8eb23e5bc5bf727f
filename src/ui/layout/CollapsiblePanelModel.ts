import { makeAutoObservable } from 'mobx'
import type { ReactNode } from 'react'

interface CollapsiblePanelProps {
  renderHeader: (isActive: boolean) => ReactNode
  /** Called only while the panel is open. */
  renderBody: () => ReactNode
  initiallyActive?: boolean
}

export class CollapsiblePanelModel {
  isActive: boolean

  constructor({ initiallyActive = false }: CollapsiblePanelProps) {
    this.isActive = initiallyActive
    makeAutoObservable(this, {}, { autoBind: true })
  }

  onClick(): void {
    this.isActive = !this.isActive
  }
}
