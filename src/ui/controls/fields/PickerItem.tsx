import { Children, isValidElement, type ReactElement, type ReactNode } from 'react'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'

interface PickerItemProps {
  label: string
  value: string | number
  enabled?: boolean
}

/** Holds one option; the picker renders it. */
export const PickerItem: (props: PickerItemProps) => null = () => null

export interface PickerProps {
  /** PickerItem elements. */
  children: ReactNode
  selectedValue?: string | number
  onValueChange: (value: string | number, index: number) => void
  enabled?: boolean
  /** Marks the field as invalid; the message is shown elsewhere. */
  wrong?: boolean
  /** Shown while no item has the selected value. */
  placeholder?: string
  accessibilityLabel?: string
  frameStyle?: ThemedStyleProp
  /** Of the selected item's label. */
  textColor?: string
  /** Web only: ids of the control, for its label, and of the text that describes it. */
  id?: string
  'aria-describedby'?: string
}

export const itemsOf = (children: ReactNode): PickerItemProps[] =>
  Children.toArray(children)
    .filter((child): child is ReactElement<PickerItemProps> => isValidElement(child))
    .map((child) => child.props)
