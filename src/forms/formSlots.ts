import type { ReactNode } from 'react'
import { slot } from '@/base/hook'

// What forms need from higher layers, which provide the implementations.

/** Whether the registration asks for this field. Undefined until the registration has started: never guess then. */
export const isFieldDisplayed = slot((_name: string): boolean | undefined => undefined)

/** How many security questions the server requires; undefined until its settings have loaded. */
export const minSecurityQuestionsCount = slot((): number | undefined => undefined)

export const responsibleGamingMessage = slot((): ReactNode => null)
