import { Children, isValidElement, type ReactElement, type ReactNode } from 'react'

export interface PickerItemProps {
  label: string
  value: string | number
  enabled?: boolean
}

/** Carries one value to choose; the picker draws it. */
export const PickerItem: (props: PickerItemProps) => null = () => null

export interface PickerProps {
  /** One PickerItem each. */
  children: ReactNode
  selectedValue?: string | number
  onValueChange: (value: string | number, index: number) => void
  enabled?: boolean
  /** The reason is told beside it. */
  wrong?: boolean
  /** Shown while no item has the selected value. */
  placeholder?: string
  /** What is chosen here. */
  accessibilityLabel?: string
  /** In browsers: of the control, for its label, and of the text that tells more about it. */
  id?: string
  'aria-describedby'?: string
}

export const itemsOf = (children: ReactNode): PickerItemProps[] =>
  Children.toArray(children)
    .filter((child): child is ReactElement<PickerItemProps> => isValidElement(child))
    .map((child) => child.props)
