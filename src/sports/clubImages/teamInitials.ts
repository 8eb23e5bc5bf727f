/** White initials are readable on each of them. */
const colors = [
  '#1d5f93',
  '#7c3f14',
  '#a63a1f',
  '#22406f',
  '#0f6b62',
  '#2c5a2a',
  '#53307a',
  '#4a505a',
  '#6b1f33',
  '#1f4a5c',
  '#7a5a12',
  '#8a2f5f',
]

/** "Harbor City Gulls" is "HG": first and last word distinguish teams that share a town or a name. */
export function initialsOf(name: string): string {
  const words = name.match(/[\p{L}\p{N}][\p{L}\p{N}'.-]*/gu) ?? []
  const [first = '', last] = [words[0], words.length > 1 ? words.at(-1) : undefined]
  const letters = last === undefined ? [...first].slice(0, 2) : [[...first][0], [...last][0]]
  return letters.join('').toUpperCase()
}

/** A team always gets the same colour. */
export function badgeColorOf(name: string): string {
  let hash = 0x811c9dc5
  for (let at = 0; at < name.length; at++) hash = Math.imul(hash ^ name.charCodeAt(at), 0x01000193)
  return colors[(hash >>> 8) % colors.length]!
}
