import type { ReactNode } from 'react'

/** Only browsers know forms. */
export const FormElement = ({ children }: { children: ReactNode }) => children
