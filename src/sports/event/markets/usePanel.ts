import { createContext, useContext } from 'react'
import { PanelStates } from './PanelStates'

/** The panel states of the enclosing page. */
export const PanelContext = createContext(new PanelStates())

/** A panel's expanded state and its toggle. Use in an observer; it tracks only this panel. */
export function usePanel(panel: string, atFirst: boolean): [isOpen: boolean, toggle: () => void] {
  const panels = useContext(PanelContext)
  const isOpen = panels.isOpen(panel, atFirst)
  return [isOpen, () => panels.set(panel, !isOpen)]
}
