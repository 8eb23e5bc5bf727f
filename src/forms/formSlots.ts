import type { ReactNode } from 'react'
import { slot } from '@/base/hook'

// What forms need of the rooms above them, which fill these in.

/** Whether the registration asks for this field. Undefined until the registration has started: never guess then. */
export const isFieldDisplayed = slot((_name: string): boolean | undefined => undefined)

/** How many security questions the operator wants; nothing before its settings have come. */
export const minSecurityQuestionsCount = slot((): number | undefined => undefined)

export const responsibleGamingMessage = slot((): ReactNode => null)
