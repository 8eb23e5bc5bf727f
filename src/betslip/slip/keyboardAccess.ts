import { useRef } from 'react'
import type { HostInstance } from 'react-native'

// Phones have no keyboard focus to manage; see the web twin.

export const useTabFromPrice = () => useRef<HostInstance>(null)

export const useFocusIfLost = () => useRef<HostInstance>(null)

export const selectText = (_field: unknown): void => {}
