import { useRef } from 'react'
import type { HostInstance } from 'react-native'

/** Phones have no keyboard focus to manage; see the web twin. */
export const useFocusAfterDisabled = (_isDisabled: boolean) => useRef<HostInstance>(null)
