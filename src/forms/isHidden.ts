import { Globals } from '@/base/Globals'

/** Choices that the brand doesn't ask for. They stay in the form with the value that they start with. */
export const isHidden = (name: string): boolean =>
  Boolean(Globals.Features('registration.hiddenFields')?.includes(name))
