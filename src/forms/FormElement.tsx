import type { ReactNode } from 'react'

/** Only the web has a form element. */
export const FormElement = ({ children }: { children: ReactNode }) => children
