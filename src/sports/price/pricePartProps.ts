import type { ReactNode } from 'react'

export interface WordsProps<Look> {
  look: Look
  /** At most so many; 0 for as many as it takes. */
  lines?: number
  children: ReactNode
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
