import type { ReactNode } from 'react'
import { slot } from '@/base/hook'

// What forms need of the rooms above them, which fill these in.

/** Does the operator ask for this field of the registration? */
export const isFieldDisplayed = slot((_name: string): boolean => true)

/** How many security questions the operator wants; nothing before its settings have come. */
export const minSecurityQuestionsCount = slot((): number | undefined => undefined)

export const responsibleGamingMessage = slot((): ReactNode => null)
