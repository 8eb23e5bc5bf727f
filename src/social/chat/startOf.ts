/** The part of a message that fills ten lines of some 35 letters, as on a phone. */
export const startOf = (text: string): string => /^(?:[^\n]{0,35}\n?){0,10}/u.exec(text)?.[0].trimEnd() ?? ''
