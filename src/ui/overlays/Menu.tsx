/*
 * Shares one open flag between a trigger and a choice sheet through a context. A press on the
 * trigger sets it, and the sheet clears it through `onClose` before the chosen option's `onPress`
 * runs.
 */
import { createContext, use, useState, type ReactNode } from 'react'
import { View, type ViewProps } from 'react-native'
import { Touchable, type TouchableProps } from '@/ui/controls/Touchable'
import { ChoiceSheet, type Choice } from './ChoiceSheet'

/**
 * Applies outside a `Menu`: the sheet stays closed and a press on the trigger has no effect.
 */
const MenuContext = createContext({ open: false, setOpen: (_open: boolean): void => {} })

/** Holds one MenuTrigger and one MenuOptions. */
export function Menu({ children, ...props }: ViewProps & { children: ReactNode }) {
  const [open, setOpen] = useState(false)
  return (
    <MenuContext value={{ open, setOpen }}>
      <View {...props}>{children}</View>
    </MenuContext>
  )
}

export function MenuTrigger(props: TouchableProps) {
  const { open, setOpen } = use(MenuContext)
  // The caller's props are spread first, so an `onPress` among them is replaced.
  return <Touchable {...props} aria-expanded={open} onPress={() => setOpen(true)} />
}

interface MenuOption extends Choice {
  onPress: () => void
}

export function MenuOptions({ title, options }: { title?: string; options: readonly MenuOption[] }) {
  const { open, setOpen } = use(MenuContext)
  return (
    <ChoiceSheet
      visible={open}
      title={title}
      choices={options}
      onChoose={(index) => options[index]?.onPress()}
      onClose={() => setOpen(false)}
    />
  )
}
