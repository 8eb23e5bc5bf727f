/** The tables by name. They load while the app boots, not with its first bytes. */
export const translations = {
  enUs: async () => (await import('./enUs')).enUs,
}
