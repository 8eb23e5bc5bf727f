import { Globals } from '@/base/Globals'

/** Choices that the brand hides. They stay in the form with their initial value. */
export const isHidden = (name: string): boolean =>
  Boolean(Globals.Features('registration.hiddenFields')?.includes(name))
