import type { ReactNode } from 'react'

export interface WordsProps<Look> {
  look: Look
  /** Maximum number of lines; 0 for unlimited. */
  lines?: number
  children: string | undefined
}

export interface PriceButtonProps<Look> {
  look: Look
  /** What a screen reader says. */
  label: string
  selected: boolean
  disabled: boolean
  onPress: () => void
  children: ReactNode
}
