import type { ReactNode } from 'react'

/** Phones have no Tab key; see the web twin. */
export const SkipToBetslip = (): ReactNode => null
