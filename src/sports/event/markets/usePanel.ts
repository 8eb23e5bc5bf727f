import { createContext, useContext } from 'react'
import { PanelStates } from './PanelStates'

/** The states of the page around a panel. */
export const PanelContext = createContext(new PanelStates())

/** Open or closed, and what turns it. For observers: they follow this panel alone. */
export function usePanel(panel: string, atFirst: boolean): [isOpen: boolean, toggle: () => void] {
  const panels = useContext(PanelContext)
  const isOpen = panels.isOpen(panel, atFirst)
  return [isOpen, () => panels.set(panel, !isOpen)]
}
