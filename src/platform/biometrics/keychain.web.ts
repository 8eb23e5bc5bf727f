/** Browsers have no keychain. Never called, as they report no biometry. */
export const keychain = {
  read: async (_service: string, _prompt: string): Promise<string | null> => null,
  write: async (_service: string, _prompt: string, _text: string): Promise<void> => {
    throw new Error('A browser has no keychain')
  },
  clear: async (_service: string): Promise<void> => {},
}
