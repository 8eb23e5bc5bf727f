export type TokenValue = string | number | object | undefined

let table: Record<string, TokenValue> | undefined

export function themeTable(): Record<string, TokenValue> {
  return (table ??= {})
}
