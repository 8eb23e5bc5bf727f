/** A sport's code from its name, case-insensitive. */
export function sportCode(name: string): string {
  const code = name.toUpperCase()
  return code === 'FOOTBALL' ? 'SOCCER' : code
}
