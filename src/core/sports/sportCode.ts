const otherNames: Record<string, string | undefined> = { FOOTBALL: 'SOCCER' }

/** A sport's code from its name, case-insensitive. */
export function sportCode(name: string): string {
  const code = name.toUpperCase()
  return otherNames[code] ?? code
}
