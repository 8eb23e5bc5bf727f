const kept = new Map<string, string>()

/** In memory. Logic tests resolve the web twin, so the mock must have its name. */
export const secureStorage = {
  getItem: async (key: string): Promise<string | null> => kept.get(key) ?? null,
  setItem: async (key: string, value: string): Promise<void> => void kept.set(key, value),
  removeItem: async (key: string): Promise<void> => void kept.delete(key),
  async replaceItem(key: string, known: string | null, next: string | null): Promise<boolean> {
    if ((kept.get(key) ?? null) !== known) return false
    await (next === null ? secureStorage.removeItem(key) : secureStorage.setItem(key, next))
    return true
  },
}
