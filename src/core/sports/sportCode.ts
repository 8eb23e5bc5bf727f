const otherNames: Record<string, string | undefined> = { FOOTBALL: 'SOCCER' }

/** The code of a sport that is named in any letter case. */
export function sportCode(name: string): string {
  const code = name.toUpperCase()
  return otherNames[code] ?? code
}
